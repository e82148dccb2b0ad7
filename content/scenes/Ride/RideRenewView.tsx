/*
 * Draws the refit page: eight part cells joined by seven arrows, then the attributes, and below
 * them the cost and the refit button. The positions are computed once in places, and both the
 * cells and the arrows read them, so changing a size or gap moves everything together. The notice
 * for the highest level starts hidden and lies across the area of the costs and the button, so
 * code that shows it has to hide those. The dot on the button is a sibling and not a child, so
 * moving the button means moving the dot too.
 */
import { PrimaryButton } from '#content/kit/buttons';
import { Dot } from '#content/kit/Dot';
import { frame } from '#content/kit/frames';
import { Heading } from '#content/kit/Heading';
import { screen } from '#content/kit/place';
import { TabPage } from '#content/kit/TabPage';
import { middle, outlined, size, text } from '#content/kit/type';
import { Costs, HelpLink, pageWidth } from './parts';

/**
 * Size of a part cell. The arrows use it as well, to find the middle between two cells.
 */
const [width, height] = [148, 186];
const [gapX, gapY] = [28, 36];
/**
 * Four cells and three gaps take 4 * 148 + 3 * 28 = 676, which with 37 on the left leaves 37 on
 * the right of the 750 wide main_box. The top of 178 clears the links above, which end at 168.
 */
const [left, top] = [37, 178];

/** Positions of the parts in two rows. The second row runs right to left. */
const places = Array.from({ length: 8 }, (_, index) => {
  // Indexes 4 to 7 count back from column 3, so that part 4 sits right below part 3 and the path
  // has no long jump. Index 5 gives column 2, hence x = 37 + 2 * 176 = 389 and y = 178 + 222 =
  // 400.
  const column = index < 4 ? index : 7 - index;
  return { x: left + column * (width + gapX), y: top + (index < 4 ? 0 : height + gapY) };
});

/**
 * Passed straight to places.map, so the parameters must stay in the order place, index. Cells are
 * named panel_item0 to panel_item7, while arrows start at img_line1.
 */
const part = ({ x, y }: { x: number; y: number }, index: number) => (
  <box name={`panel_item${index}`} x={x} y={y} width={width} height={height} mouseEnabled>
    <image name="bg" {...frame('inset')} width={width} height={height} />
    <image name="icon" x={22} y={12} width={104} height={104} />
    <label
      name="name"
      y={122}
      width={width}
      height={56}
      {...middle}
      fontSize={size.small}
      leading={2}
      color={text.bright}
      {...outlined}
    />
    <image
      name="select"
      skin="uiRes/common2/ty_clip_select_01.png"
      sizeGrid="10,10,10,10,1"
      width={width}
      height={height}
      visible={false}
    />
    <Dot x={width - 26} y={-6} />
  </box>
);

/** The arrow from part `index - 1` to part `index`. */
const arrow = (index: number) => {
  // Needs an index from 1 to 7: the non-null marks hide the missing neighbour that 0 or 8 would
  // give.
  const [from, to] = [places[index - 1]!, places[index]!];
  // Down is tested first, because the step from part 3 to part 4 keeps the same x and would
  // otherwise fall through to 180. Arrows 1 to 3 get 0, arrow 4 gets 90, and arrows 5 to 7 get
  // 180.
  const turn = to.y > from.y ? 90 : to.x > from.x ? 0 : 180;
  // Middle between the outer edges of both cells, which is the middle of the gap. For arrow 1, x =
  // (37 + 213 + 148) / 2 = 199, halfway between 185 and 213. For arrow 4, y = (178 + 400 + 186) /
  // 2 = 382.
  const [x, y] = [(from.x + to.x + width) / 2, (from.y + to.y + height) / 2];
  // Both anchors are 0.5, so x and y mean the centre and the image turns in place; with a corner
  // anchor the turned arrows would leave the gap.
  return (
    <image
      name={`img_line${index}`}
      skin="uiRes/ride/zj_a09.png"
      anchorX={0.5}
      anchorY={0.5}
      x={x}
      y={y}
      width={28}
      height={24}
      rotation={turn}
    />
  );
};

/**
 * Two rows with the 6 gap take 82 of the 94 high list; a third would need 126.
 */
const attribute = (
  <box width={430} height={38}>
    <image name="icon" width={1} height={1} visible={false} />
    <label name="curAttr" width={250} height={38} valign="middle" fontSize={22} color={text.normal} />
    <label name="nextAdd" x={256} width={160} height={38} valign="middle" fontSize={22} bold color={text.green} />
  </box>
);

/** The parts of the chosen hero's vehicle. */
export default (
  <view {...screen}>
    <TabPage stretchAt={[112, 380, 384, 596, 770, 788]}>
      <box var="main_box" x={-35} width={750} height={590} mouseThrough>
        <box var="refitDialog" x={35} y={120} width={150} height={48} mouseEnabled>
          <image skin="uiRes/common-tabs-icon/icon_sys_zuojiagaizhuang.png" width={44} height={44} y={2} />
          <label
            text="改装总览"
            x={50}
            height={48}
            valign="middle"
            fontSize={size.small}
            color={text.amber}
            {...outlined}
          />
        </box>
        <HelpLink x={575} y={120} />
        {places.map(part)}
        {[1, 2, 3, 4, 5, 6, 7].map(arrow)}
      </box>

      <image {...frame('inset')} y={602} width={pageWidth} height={178} alpha={0.7} />
      <Heading text="精通属性：" x={20} y={612} width={640} />
      <list var="list_attr" x={40} y={670} width={600} height={94} repeatX={1} spaceY={6} itemRender={attribute} />

      <image {...frame('inset')} y={794} width={pageWidth} height={244} alpha={0.7} />
      <label var="lab_cost" text="改装消耗：" x={24} y={810} fontSize={size.normal} bold color={text.amber} />
      <Costs x={30} y={866} />
      <html var="txt_condition" x={350} y={836} width={306} height={60} />
      <PrimaryButton var="btn_refit" label="改 装" x={380} y={914} width={250} height={80} />
      <Dot var="img_dot" x={612} y={906} />
      <label
        var="label_tipLv_tips"
        text="已改装至最高级"
        y={886}
        width={pageWidth}
        height={60}
        {...middle}
        fontSize={size.large}
        bold
        color={text.amber}
        visible={false}
      />
    </TabPage>
  </view>
);
