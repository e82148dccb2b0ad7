/*
 * Shows goods in three columns between a banner and a fixed footer with the refresh cost and
 * button. The list is anchored at both ends, and its `bottom` of 116 keeps it clear of the footer,
 * whose tallest part ends at 96. Each cell is a `goods` card that already contains its rare flag
 * and sold-out nodes, both hidden at first.
 */
import { PrimaryButton } from '#content/kit/buttons';
import { Centred } from '#content/kit/Centred';
import { frame } from '#content/kit/frames';
import { screen } from '#content/kit/place';
import { stretch } from '#content/kit/stretch';
import { TabPage } from '#content/kit/TabPage';
import { outlined, size, text } from '#content/kit/type';
import { Banner, CardName, FlagWords, SoldOut } from './parts';

/**
 * Three cards and two gaps of 16 fill the page exactly: 3 * 216 + 32 = 680. A wider card needs a
 * smaller gap or fewer columns.
 */
const cell = { width: 216, height: 236 };

/**
 * `Centred` holds the currency icon and price together as one group. The mask leaves a border of 4
 * around the card, and the badge follows it so that it isn't dimmed. The badge's x of 33 centres
 * its width of 150 in 216.
 */
const goods = (
  <box {...cell} layoutHeight={cell.height}>
    {stretch(
      <>
        <image name="bg" skin="uiRes/shop/lab_Mysterious_white.png" sizeGrid="30,30,60,30,0" {...cell} />
        <image name="icon" x={50} y={36} width={116} height={116} />
        <box name="rare" x={4} y={8} width={96} height={34} visible={false}>
          <image skin="uiRes/shop/flag_rare.png" />
          <FlagWords text="稀有" />
        </box>
        <CardName y={152} width={200} />
        <image {...frame('plate')} x={12} y={188} width={192} height={38} />
        <Centred x={12} y={188} width={192} height={36}>
          <image name="goldIcon" width={30} height={30} />
          <label name="price" fontSize={size.normal} bold color={text.bright} {...outlined} />
        </Centred>
        <image name="soldoutmask" {...frame('mask')} x={4} y={4} width={208} height={228} alpha={0.4} visible={false} />
        <SoldOut x={33} y={84} />
      </>,
      [44, 150],
    )}
  </box>
);

/** A mystery shop whose goods change daily. */
export default (
  <view {...screen}>
    <TabPage>
      <Banner picture="mall" title="黑 市" words="老鸦的私货，明天就不是这些了" />
      <list
        var="list_goods"
        top={168}
        bottom={116}
        width={680}
        repeatX={3}
        spaceX={16}
        spaceY={14}
        cellGrowth={1.5}
        vScrollBarSkin=""
        itemRender={goods}
      />
      <box var="box_cost" x={60} bottom={6} width={250} height={90}>
        <image name="rare" skin="uiRes/headicon/ty_quality_white.png" width={86} height={86} />
        <image name="icon" x={8} y={8} width={70} height={70} mouseEnabled />
        <label text="刷新消耗" x={100} y={8} fontSize={size.small} color={text.dim} />
        <label name="num" x={100} y={42} fontSize={size.normal} bold {...outlined} />
      </box>
      <PrimaryButton var="btn_ok" label="刷新货物" x={380} bottom={12} width={240} height={78} />
    </TabPage>
  </view>
);
