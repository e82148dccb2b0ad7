/*
 * Shows five heads in a row, 5 * 100 + 4 * 8 = 532 wide, which is the list's width. imgNodes is a
 * single box the size of a cell, kept beside the cells in the list, and holds the add sign and the
 * selection frame. btn_assister starts at 542, just past the fifth head.
 */
import { Dot } from '#content/kit/Dot';
import { pivoted } from '#content/kit/place';
import { outlined, size, text } from '#content/kit/type';

/**
 * The lock lies outside heroBox, so code can hide everything about a hero at once and leave the
 * lock on the empty frame.
 */
const head = (
  <box width={100} height={112}>
    <image skin="uiRes/headicon/ty_quality_white.png" x={4} y={8} width={92} height={92} />
    <image name="lock" skin="uiRes/headicon/ty_icon_lock.png" x={26} y={30} />
    <box name="heroBox" width={100} height={112}>
      <image name="skin" x={10} y={14} width={80} height={80} />
      <image name="rank_bg" x={-2} y={0} width={40} height={40} />
      <label name="lv" right={12} y={72} fontSize={size.small} bold color={text.bright} {...outlined} />
      <image name="assister" x={4} y={66} width={34} height={34} visible={false} />
      <Dot x={72} y={-2} />
    </box>
  </box>
);

/** The row of heroes beside a page. */
export default (
  <view width={750} height={112} mouseThrough>
    <list var="role_list" width={532} height={112} repeatX={5} repeatY={1} spaceX={8} itemRender={head}>
      <box var="imgNodes" width={100} height={112}>
        <image name="add" skin="uiRes/headicon/icon_add.png" x={18} y={22} mouseEnabled />
        <image name="selectFrame" skin="uiRes/popup/select.png" x={-1} y={3} width={102} height={102} />
      </box>
      <box var="btn_assister" x={542} y={8} width={110} height={96} visible={false}>
        <image name="img" skin="uiRes/common1/btn_next.png" x={55} y={32} width={60} height={60} {...pivoted} />
        <label name="txt" y={68} width={110} align="center" fontSize={size.small} color={text.amber} {...outlined} />
      </box>
    </list>
  </view>
);
