/*
 * Builds a popup with three tabs above a scrolling list of stone sets. The templates nest: a set
 * row holds a strip of members, and a tier holds a grid of attributes. The details box with the
 * tiers is declared once beside the list, not inside the rows, so one instance serves the whole
 * list.
 */
import { tabCaption } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { PopUp } from '#content/kit/PopUp';
import { everywhere, pivoted, screen } from '#content/kit/place';
import { outlined, size, text } from '#content/kit/type';

/**
 * Shared by the rows, the list and the details box, so their widths stay equal. The row plate is
 * only 130 high; the other 6 are the gap between rows, as the list sets no spacing.
 */
const line = { width: 596, height: 136 };

/**
 * Six members fit in the row's list without scrolling: 6 × 52 + 5 × 8 = 352.
 */
const member = (
  <box width={52} height={52}>
    <image name="frame" width={52} height={52} />
    <image name="icon" x={5} y={5} width={42} height={42} />
  </box>
);

const set = (
  <box {...line}>
    <image {...frame('row')} width={line.width} height={130} />
    <label
      name="combo_lv"
      x={26}
      y={14}
      width={54}
      height={36}
      valign="middle"
      fontSize={size.title}
      bold
      {...outlined}
    />
    <label name="combo_name" x={86} y={14} height={36} valign="middle" fontSize={size.normal} bold {...outlined} />
    <label name="combo_num" x={26} y={74} height={36} valign="middle" fontSize={size.large} bold color={text.bright} />
    <label name="combo_act" x={86} y={74} height={36} valign="middle" fontSize={size.small} />
    <list
      name="list1"
      x={194}
      y={39}
      width={352}
      height={52}
      repeatY={1}
      spaceX={8}
      hScrollBarSkin=""
      itemRender={member}
    />
    <image name="arrow" skin="uiRes/common1/arrow.png" {...pivoted} x={566} y={66} />
  </box>
);

/**
 * The name has 150 before it would run into the number.
 */
const attribute = (
  <box width={260} height={34}>
    <label name="attr_name1" height={34} valign="middle" fontSize={size.small} />
    <label name="attr_num1" x={150} height={34} valign="middle" fontSize={size.small} bold />
  </box>
);

/**
 * Sized for four attributes in two columns: 2 × 260 + 10 = 530 wide and 2 × 34 + 4 = 72 high. With
 * the 40 above the grid that makes 112, the full height of the tier list.
 */
const tier = (
  <box width={556} height={112}>
    <label name="num_1" height={36} valign="middle" fontSize={size.normal} bold />
    <list
      name="attr_list1"
      x={20}
      y={40}
      width={530}
      height={72}
      repeatX={2}
      spaceX={10}
      spaceY={4}
      itemRender={attribute}
    />
  </box>
);

/**
 * The name becomes the view's `var`, so it must be unique in the view. Tabs stand 206 apart, 196
 * plus a gap of 10. The grid keeps 30 at the left and right ends unstretched.
 */
const TabButton = ({ name, label, x }: { name: string; label: string; x: number }) => (
  <button
    var={name}
    skin="uiRes/make-team/ty_btn_01_bg.png"
    sizeGrid="0,30,0,30,0"
    stateNum={1}
    x={x}
    width={196}
    height={60}
    label={label}
    {...tabCaption}
  />
);

/** Set bonuses of energy stones. */
export default (
  <view {...screen}>
    <PopUp title="组合属性" height={980}>
      <TabButton name="combo1" label="火焰组合" x={2} />
      <TabButton name="combo2" label="寒冰组合" x={208} />
      <TabButton name="combo3" label="融合组合" x={414} />
      <image {...frame('inset')} y={72} width={612} height={810} alpha={0.6} />
      <list
        var="list"
        runtime="Bus/Common/ComboListRunTime"
        x={8}
        y={80}
        width={line.width}
        height={794}
        repeatX={1}
        vScrollBarSkin=""
        itemRender={set}
      />
      <box var="details" width={line.width} height={150}>
        <image {...frame('tip')} {...everywhere} bottom={10} />
        <list var="tier_list" x={22} y={16} width={556} height={112} repeatX={1} spaceY={8} itemRender={tier} />
      </box>
    </PopUp>
  </view>
);
