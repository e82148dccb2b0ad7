/*
 * Lays out the settlement ranking page as a static tree: a banner with rank, settlement and time
 * labels, a row of tabs, a scrolling list of award bands and the button at the bottom. Apart from
 * the fixed captions it holds no data. Parts with a var are filled from outside, while the parts
 * of repeated cells carry names, since one cell definition serves many rows.
 */
import { PrimaryButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { Heading } from '#content/kit/Heading';
import { ItemCell } from '#content/kit/ItemCell';
import { everywhere, screen } from '#content/kit/place';
import { TabPage } from '#content/kit/TabPage';
import { golden, heavy, middle, outlined, size, text } from '#content/kit/type';

/**
 * Three tabs fill this width exactly: 3 * 220 plus two gaps of 10 is 680, so a wider tab or a
 * fourth one would run past the page.
 */
const width = 680;

const tab = (
  <box width={220} height={60}>
    <image name="bg" skin="uiRes/common2/ty_btn_paging2.png" sizeGrid="0,30,0,30,0" {...everywhere} />
    <label name="caption" width={220} height={60} {...middle} fontSize={size.normal} color={text.bright} {...heavy} />
  </box>
);

/**
 * The item list is sized for three cells, 3 * 88 + 2 * 10 = 284. With its right margin of 16 it
 * starts at x 380, clear of the leader label, which ends at 324.
 */
const band = (
  <box width={width} height={108}>
    <image {...frame('row')} {...everywhere} />
    <image name="medal" x={22} y={12} width={84} height={84} />
    <label name="ranks" x={124} y={18} height={36} valign="middle" fontSize={size.large} bold color={text.bright} />
    <label
      name="leader"
      x={124}
      y={58}
      width={200}
      height={36}
      valign="middle"
      fontSize={size.normal}
      color={text.amber}
    />
    <list
      name="items"
      right={16}
      y={10}
      width={284}
      height={88}
      repeatY={1}
      spaceX={10}
      itemRender={<ItemCell size={88} />}
    />
  </box>
);

/** The player's standing in each settlement, and the awards by rank. */
export default (
  <view {...screen}>
    <TabPage>
      <image skin="uiRes/corps/img_banner.png" width={width} height={300} />
      <label text="领地征服" x={30} y={22} fontSize={52} {...golden} />
      <button var="btn_help" skin="uiRes/common1/btn_help.png" right={14} y={14} />
      <label text="目前你的排名：" x={32} y={108} fontSize={size.normal} color={text.normal} {...outlined} />
      <label var="txt_rank" x={32} y={144} fontSize={44} color={text.amber} {...heavy} />
      <label var="txt_settlement" x={32} y={218} fontSize={size.normal} bold color={text.bright} {...outlined} />
      <label var="txt_time" x={32} y={252} fontSize={size.normal} color={text.green} {...outlined} />
      <list var="list_tab" y={312} width={width} height={60} repeatY={1} spaceX={10} itemRender={tab} />
      <Heading text="奖励一览：" y={382} width={width} />
      <list
        var="list_award"
        top={434}
        bottom={98}
        width={width}
        repeatX={1}
        spaceY={6}
        vScrollBarSkin=""
        itemRender={band}
      />
      <PrimaryButton var="btn_go" label="前往挑战" bottom={0} centerX={0} width={280} height={84} />
    </TabPage>
  </view>
);
