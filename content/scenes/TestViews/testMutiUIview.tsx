/*
 * Lays out two examples on one page. The upper one has an HP text, a stacked bar and two buttons
 * that code reaches as hit and heal. The lower one is a ComboList of boss rows with a separate
 * details box, which holds a text and a list of drops.
 */
import { DangerButton, SecondaryButton } from '#content/kit/buttons';
import { ComboList } from '#content/kit/ComboList';
import { frame } from '#content/kit/frames';
import { Heading } from '#content/kit/Heading';
import { ItemCell } from '#content/kit/ItemCell';
import { screen } from '#content/kit/place';
import { StackedBar } from '#content/kit/StackedBar';
import { TabPage } from '#content/kit/TabPage';
import { size, text } from '#content/kit/type';

/**
 * Headings and the bar use the full 680 px, while the rows and the details box are 660 px wide, so
 * those two line up with each other.
 */
const width = 680;

/**
 * The pictures are 100 px high in a 104 px row, which leaves a 4 px gap between rows. The
 * _selected picture lies over the plain one and under the icon and texts, so it can cover the
 * background without hiding them. The state text is anchored on the right and grows to the left.
 */
const boss = (
  <box width={660} height={104}>
    <image {...frame('row')} width={660} height={100} />
    <image name="_selected" {...frame('row_on')} width={660} height={100} />
    <image name="icon" x={18} y={10} width={80} height={80} />
    <label name="name" x={118} y={18} fontSize={size.large} bold color={text.bright} />
    <label name="des" x={118} y={58} fontSize={size.small} color={text.normal} />
    <label name="state" right={30} height={100} valign="middle" fontSize={size.normal} color={text.amber} />
  </box>
);

/** Examples of a list that expands its selected row and of layered HP bars. */
export default (
  <view {...screen}>
    <TabPage>
      <Heading text="多层血条" y={0} width={width} />
      <label var="hp" y={58} width={width} align="center" fontSize={size.normal} color={text.bright} bold />
      <StackedBar name="bar" y={94} width={width} />
      <DangerButton var="hit" label="攻击" x={120} y={144} />
      <SecondaryButton var="heal" label="复原" x={360} y={144} />

      <Heading text="展开列表" y={240} width={width} />
      <ComboList name="bosses" row={boss} top={296} />
      <box var="details" width={660} height={210}>
        <image {...frame('tip')} y={4} width={660} height={200} />
        <label var="detailText" x={28} y={22} fontSize={size.small} color={text.normal} />
        <list var="drops" x={28} y={64} width={610} height={110} repeatY={1} spaceX={14} itemRender={<ItemCell />} />
      </box>
    </TabPage>
  </view>
);
