/*
 * Shows packs as full-width rows below a banner. The banner's second label is given the name
 * `txt_time`, so code can reach it, and the list below stretches with the page. Each row is one
 * `offer`, which holds its own lists: `content` for the items and `steps` for the progress marks.
 * Sold-out nodes are part of every row and start hidden.
 */
import { PrimaryButton } from '#content/kit/buttons';
import { Centred } from '#content/kit/Centred';
import { Dot } from '#content/kit/Dot';
import { frame } from '#content/kit/frames';
import { screen } from '#content/kit/place';
import { stretch } from '#content/kit/stretch';
import { TabPage } from '#content/kit/TabPage';
import { middle, outlined, size, text } from '#content/kit/type';
import { Banner, itemCell, OldPrice, price, SoldOut } from './parts';

/**
 * Shared by the row, its background and its dimming mask, so the three keep covering each other
 * when the size changes.
 */
const cell = { width: 680, height: 248 };

/**
 * The filled mark lies exactly over the empty one, so showing `on` is enough to switch a step.
 * Four steps fill the list's width: 4 * 26 + 3 * 2 = 110.
 */
const step = (
  <box width={26} height={26}>
    <image skin="uiRes/common1/radio.png" width={24} height={24} />
    <image name="on" skin="uiRes/common1/radio_on.png" width={24} height={24} visible={false} />
  </box>
);

/**
 * Names repeat at different depths: `icon` is the pack's picture here and the currency inside
 * `price` and `oldprice`, so a lookup has to start at the right parent. Item cells of 82 are below
 * `itemCell`'s limit of 84 and therefore hold the item as a child. Three of them and part of a
 * fourth fit in 304. The mask and the badge come last to cover the rest, and the badge is centred
 * on the buy button, with 13 free on each side.
 */
const offer = (
  <box {...cell} layoutHeight={cell.height}>
    {stretch(
      <>
        <image {...frame('row')} {...cell} />
        <image {...frame('plate')} x={10} y={10} width={460} height={42} />
        <label
          name="title"
          x={34}
          y={10}
          width={300}
          height={42}
          valign="middle"
          fontSize={size.normal}
          bold
          color={text.amber}
          {...outlined}
        />
        <image name="frame" skin="uiRes/headicon/ty_quality_white.png" x={20} y={64} width={110} height={110} />
        <image name="icon" x={30} y={74} width={90} height={90} />
        <label
          name="name"
          x={10}
          y={178}
          width={132}
          height={28}
          {...middle}
          overflow="shrink"
          fontSize={size.small}
          color={text.normal}
        />
        <image {...frame('inset')} x={146} y={64} width={324} height={110} alpha={0.6} />
        <list
          name="content"
          x={156}
          y={78}
          width={304}
          height={82}
          repeatY={1}
          spaceX={8}
          hScrollBarSkin=""
          itemRender={itemCell(82)}
        />

        <box name="priceBox" x={490} y={60} width={176} height={34} mouseThrough>
          <OldPrice name="oldprice" x={48} y={2} width={106} />
        </box>
        <PrimaryButton name="buy" x={490} y={100} width={176} height={70}>
          <Centred name="price" width={176} height={68}>
            <image name="icon" width={32} height={32} />
            <label name="num" {...price} />
          </Centred>
          <Dot x={152} y={-4} />
        </PrimaryButton>
        <box name="extra" x={586} y={2} width={80} height={60} mouseEnabled>
          <image skin="uiRes/shop/icon_gift_big.png" x={14} y={0} width={58} height={58} />
        </box>
        <list name="steps" x={156} y={200} width={110} height={26} repeatY={1} spaceX={2} itemRender={step} />
        <html name="progress" x={262} y={198} width={396} height={32} />

        <image name="mask" {...frame('mask')} {...cell} alpha={0.45} visible={false} />
        <SoldOut x={503} y={96} />
      </>,
      [56, 190],
    )}
  </box>
);

/** Packs that are sold for in-game currencies. */
export default (
  <view {...screen}>
    <TabPage>
      <Banner picture="gift" title="超值礼包" words="" var="txt_time" />
      <list
        var="list_gift"
        top={166}
        bottom={0}
        width={680}
        repeatX={1}
        spaceY={12}
        cellGrowth={1.2}
        vScrollBarSkin=""
        itemRender={offer}
      />
    </TabPage>
  </view>
);
