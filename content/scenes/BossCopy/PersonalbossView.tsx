/*
 * Lays out the personal boss page: a strip of classes at the top, the list of bosses below it, and
 * a `details` box with drops, cost and the start button. The box is as wide as a boss row, 660, so
 * that it lines up with the row it belongs to. Repeated cells expose their parts by `name`, while
 * the page's own nodes use `var`.
 */
import { PrimaryButton } from '#content/kit/buttons';
import { ComboList } from '#content/kit/ComboList';
import { Dot } from '#content/kit/Dot';
import { frame } from '#content/kit/frames';
import { GoodsCell } from '#content/kit/GoodsCell';
import { everywhere, pivoted, screen } from '#content/kit/place';
import { TabPage } from '#content/kit/TabPage';
import { middle, outlined, size, text } from '#content/kit/type';
import { geneDrop } from './fieldParts';

/**
 * Width of the strip behind the classes; the help button is placed from its right edge, at 680 -
 * 54 = 626.
 */
const width = 680;

/**
 * Class cell. `selected` and `unselected` share one spot and both start visible, with `selected`
 * on top, so it has to be switched for each cell. The picture is 80 wide inside the 96 wide frame,
 * eight in from each edge. Six cells of 104 with gaps of 6 take 654 of the list's 656, and
 * `overflow="shrink"` keeps long names within a cell.
 */
const heroClass = (
  <box width={104} height={128}>
    <image name="unselected" skin="uiRes/common1/ty_non_chose.png" x={4} width={96} height={96} />
    <image name="selected" skin="uiRes/common1/ty_chose.png" x={4} width={96} height={96} />
    <image name="skin" x={12} y={8} width={80} height={80} />
    <label
      name="h_name"
      y={98}
      width={104}
      height={28}
      {...middle}
      overflow="shrink"
      fontSize={20}
      color={text.bright}
    />
    <Dot x={78} y={-4} />
  </box>
);

/**
 * Boss row. The cell is 126 high but its background 120, which leaves a gap of 6 between rows.
 * `_selected` covers the plain background, so it must stay ahead of the head and labels or it
 * would hide them. `openTip` is pinned to the right, so longer text grows towards the name.
 */
const boss = (
  <box width={660} height={126}>
    <image {...frame('row')} width={660} height={120} />
    <image name="_selected" {...frame('row_on')} width={660} height={120} />
    <image name="headFrame" skin="uiRes/headicon/ty_quality_red.png" x={18} y={10} width={100} height={100} />
    <image name="bossIcon" x={27} y={19} width={82} height={82} />
    <label name="name" x={138} y={26} fontSize={size.large} bold color={text.bright} {...outlined} />
    <label name="bossLevel" x={138} y={70} fontSize={size.normal} color={text.amber} />
    <label name="openTip" right={28} height={120} valign="middle" fontSize={size.small} color={text.red} />
    <image name="arrow" skin="uiRes/common1/arrow.png" {...pivoted} x={624} y={60} />
  </box>
);

/**
 * Shared by the item and gene lists, which add `y` and their own cell. The items run from 52 to
 * 144 and the genes from 160 to 252; the cost box starts at 380 - 28 - 84 = 268. Each step is thus
 * 16 pixels, and a higher list would need a taller `details` box.
 */
const drops = { x: 24, width: 612, height: 92, spaceX: 10, repeatY: 1, hScrollBarSkin: '' };

/** Personal bosses by class. The selected one expands to show its drops and cost. */
export default (
  <view {...screen}>
    <TabPage>
      <image {...frame('inset')} width={width} height={152} alpha={0.7} />
      <list
        var="role_list"
        x={12}
        y={14}
        width={656}
        height={128}
        repeatY={1}
        spaceX={6}
        hScrollBarSkin=""
        itemRender={heroClass}
      />
      <image skin="uiRes/common1/mark.png" x={4} y={176} />
      <label
        text="通缉名单"
        x={32}
        y={168}
        height={40}
        valign="middle"
        fontSize={size.normal}
        bold
        color={text.amber}
      />
      <label
        text="击败过的首领可以直接扫荡"
        x={150}
        y={168}
        height={40}
        valign="middle"
        fontSize={size.small}
        color={text.dim}
      />
      <button var="btn_rule" skin="uiRes/common1/btn_help.png" x={width - 54} y={164} />
      <ComboList name="boss_list" row={boss} top={220} rest="uiRes/imgs/img_hunt_wanted.jpg" />
      <box var="details" width={660} height={380}>
        <image {...frame('tip')} {...everywhere} bottom={10} />
        <label text="击败后获得" x={26} y={18} fontSize={size.small} color={text.amber} />
        <list var="item_list" {...drops} y={52} itemRender={<GoodsCell />} />
        <list var="gene_list" {...drops} y={160} itemRender={geneDrop} />
        <box var="cost_box" x={26} bottom={28} width={280} height={84} mouseEnabled>
          <image name="frame" skin="uiRes/headicon/ty_quality_white.png" width={84} height={84} />
          <image name="icon" width={68} height={68} x={8} y={8} />
          <label text="挑战消耗" x={98} y={8} fontSize={size.small} color={text.normal} />
          <label var="cost_num" x={98} y={40} fontSize={size.large} bold color={text.bright} />
        </box>
        <PrimaryButton var="btn_start" label="挑 战" right={26} bottom={30} width={240} height={80} />
      </box>
    </TabPage>
  </view>
);
