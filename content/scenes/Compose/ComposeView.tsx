/*
 * Lets the player pick a recipe from collapsible categories and then combine its materials in a
 * window. The categories form a list whose rows each hold a list of recipes, and one panel around
 * them scrolls everything together. The window `equipView` lies over the page and starts hidden.
 * Its upper part has two alternatives in the same place, one for ordinary items and one for models
 * with attributes and skills. Below them follow the materials, the cost, the amount and the
 * buttons, each at a fixed y, so a change in height means moving the parts underneath.
 */
import { PrimaryButton, SecondaryButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { Heading } from '#content/kit/Heading';
import { ListSign } from '#content/kit/ListSign';
import { MaterialCell } from '#content/kit/MaterialCell';
import { ModelView } from '#content/kit/ModelView';
import { PopUp } from '#content/kit/PopUp';
import { everywhere, pivoted, screen } from '#content/kit/place';
import { TabPage } from '#content/kit/TabPage';
import { middle, outlined, size, text } from '#content/kit/type';

/**
 * Width of the page's rows. Arrows and dots at the right edge are placed relative to it.
 */
const width = 680;
/**
 * Width of the content inside the window.
 */
const inner = 612;

/**
 * The ground is 92 high in a row of 98, which leaves a gap of 6 between recipes without any list
 * spacing. The icon sits 7 pixels inside its frame on each side. `left` ends at 616, clear of the
 * arrow centred at 644.
 */
const recipe = (
  <box width={width} height={98}>
    <image name="ground" {...frame('row')} width={width} height={92} />
    <image name="frame" x={18} y={8} width={76} height={76} />
    <image name="icon" x={25} y={15} width={62} height={62} />
    <label name="itemname" x={116} height={92} valign="middle" fontSize={size.large} bold {...outlined} />
    <label name="left" right={64} height={92} valign="middle" fontSize={size.small} color={text.normal} />
    <image skin="uiRes/common1/arrow.png" {...pivoted} x={width - 36} y={46} rotation={-90} />
    <image name="itemRedDot" skin="uiRes/common1/dot.png" x={width - 28} y={-4} visible={false} />
  </box>
);

/**
 * `titleBox` takes the tap that opens or closes the category, and the arrow is pivoted so that it
 * can turn in place. The recipes start at 68, below the row's own height of 66, so an open
 * category needs a taller row: three recipes of 98 reach 68 + 294 = 362.
 */
const category = (
  <box width={width} height={66}>
    <box name="titleBox" width={width} height={61} mouseEnabled>
      <image {...frame('tab')} width={width} height={61} />
      <image skin="uiRes/common1/mark.png" x={24} y={19} />
      <label name="title" x={52} height={61} valign="middle" fontSize={size.large} bold color={text.amber} />
      <image name="toggleBtn" skin="uiRes/common1/arrow.png" {...pivoted} x={width - 40} y={30} />
    </box>
    <list name="childBoxList" y={68} width={width} repeatX={1} itemRender={recipe} />
  </box>
);

/**
 * A long name shrinks to stay within 210, which keeps 80 pixels for the value at the right edge.
 * Four rows fill the list's height exactly: 4 × 34 + 3 × 2 = 142.
 */
const attribute = (
  <box width={290} height={34}>
    <label
      name="name"
      width={210}
      height={34}
      valign="middle"
      overflow="shrink"
      fontSize={size.small}
      color={text.normal}
    />
    <label name="add" right={0} height={34} valign="middle" fontSize={size.small} bold color={text.green} />
  </box>
);

/**
 * Three skills with gaps of 8 take 220 of the list's 290; a fourth would end at 296.
 */
const skill = (
  <box width={68} height={68}>
    <image name="icon" width={68} height={68} />
  </box>
);

/** The pieces of a mecha or mount that the recipe makes. */
const preview = (
  <box var="contentSpecial" width={inner} height={312} mouseThrough>
    <image {...frame('inset')} width={300} height={306} />
    <ModelView
      name="box_model"
      x={2}
      y={2}
      width={296}
      height={302}
      camera={{ place: [0, 1.1, 6.4], field: 32 }}
      turns
    />
    <image {...frame('plate')} x={10} y={258} width={280} height={42} />
    <label
      var="label_name"
      x={10}
      y={258}
      width={280}
      height={42}
      {...middle}
      fontSize={size.normal}
      bold
      color={text.bright}
      {...outlined}
    />
    <label var="label_active" x={14} y={10} fontSize={size.small} bold {...outlined} />
    <label var="lab_attr" x={318} y={0} height={34} valign="middle" fontSize={size.normal} bold color={text.amber} />
    <list
      var="list_attr"
      x={318}
      y={40}
      width={290}
      height={142}
      repeatX={1}
      spaceY={2}
      vScrollBarSkin=""
      itemRender={attribute}
    />
    <label var="lab_skill" x={318} y={194} height={34} valign="middle" fontSize={size.normal} bold color={text.amber} />
    <list var="list_skill" x={318} y={234} width={290} height={68} repeatY={1} spaceX={8} itemRender={skill} />
  </box>
);

/**
 * The window's upper part for an ordinary item. It has the same place and size as `contentSpecial`
 * and both start visible, so the code that opens a recipe must hide one. The rays come before the
 * icon to lie behind it, and all are centred on x 306: 231 + 75 for the background and 244 + 62
 * for the icon. The variable `icon` here is separate from the child named `icon` in the cost line.
 */
const result = (
  <box var="contentNormal" width={inner} height={312} mouseThrough>
    <image {...frame('inset')} width={inner} height={306} alpha={0.7} />
    <image skin="uiRes/popup/rays.png" {...pivoted} x={inner / 2} y={128} width={290} height={290} alpha={0.7} />
    <image var="iconBg" x={231} y={52} width={150} height={150} mouseEnabled />
    <image var="icon" x={244} y={65} width={124} height={124} />
    <label var="resultName" y={222} width={inner} height={44} {...middle} fontSize={size.large} bold {...outlined} />
  </box>
);

/**
 * Amount to make, changed by the buttons or typed in. The input accepts digits and at most three
 * characters, so 999 is its upper limit. It can still be empty or read 0, and it knows nothing of
 * the materials at hand, so the code that reads it has to check the range.
 */
const count = (
  <box var="numBatchBox" y={562} width={inner} height={60} mouseThrough>
    <label text="合成数量" x={20} height={60} valign="middle" fontSize={size.normal} color={text.normal} />
    <button
      var="_sub"
      skin="uiRes/common1/btn_steel.png"
      sizeGrid="0,34,0,34,0"
      stateNum={1}
      label="-"
      labelSize={36}
      labelColors="#ffffff"
      x={150}
      width={76}
      height={60}
    />
    <image {...frame('input')} x={234} width={130} height={60} />
    <textinput
      var="_num"
      x={234}
      width={130}
      height={60}
      {...middle}
      fontSize={size.large}
      bold
      color={text.amber}
      restrict="0-9"
      maxChars={3}
    />
    <button
      var="_add"
      skin="uiRes/common1/btn_steel.png"
      sizeGrid="0,34,0,34,0"
      stateNum={1}
      label="+"
      labelSize={36}
      labelColors="#ffffff"
      x={372}
      width={76}
      height={60}
    />
    <SecondaryButton var="_max" label="最大" x={462} width={130} height={60} />
  </box>
);

/** Recipes in collapsible categories. Tapping one opens its window. */
export default (
  <view {...screen}>
    <TabPage>
      <ListSign list="parentPanel" sign="forge" />
      <panel var="parentPanel" width={width} top={0} bottom={0} vScrollBarSkin="">
        <list var="parentList" width={width} repeatX={1} itemRender={category} />
      </panel>
    </TabPage>
    <box var="equipView" {...everywhere} mouseThrough visible={false}>
      <PopUp name="longPopWindow" title="合成" height={850}>
        {result}
        {preview}
        <Heading text="合成材料" y={318} width={inner} />
        <list
          var="costList"
          x={24}
          y={366}
          width={564}
          height={146}
          repeatX={4}
          repeatY={1}
          spaceX={20}
          itemRender={<MaterialCell />}
        />
        <hbox var="gold_coin" centerX={0} y={520} height={40} space={8} align="middle">
          <label text="消耗：" fontSize={size.normal} color={text.normal} />
          <image name="icon" width={36} height={36} />
          <label name="num" fontSize={size.normal} bold color={text.bright} />
        </hbox>
        <label
          var="probabilityText"
          x={312}
          y={520}
          width={280}
          height={40}
          align="right"
          valign="middle"
          fontSize={size.normal}
          color={text.green}
        />
        {count}
        <SecondaryButton var="autoSelectBtn" label="自动选择" x={56} y={634} width={230} height={80} />
        <PrimaryButton var="composeBtn" label="合 成" x={326} y={634} width={230} height={80} />
        <hbox var="helpBox" y={724} centerX={0} height={40} space={12} align="middle" mouseEnabled>
          <image var="helpBtn" skin="uiRes/common1/btn_help.png" width={36} height={36} />
          <label var="helpDesc" fontSize={size.small} color={text.dim} />
        </hbox>
      </PopUp>
    </box>
  </view>
);
