/*
 * Builds a pop-up with two alternative pages under one tab list. `Group` is called once per page
 * and produces the same nodes under numbered names, while `cell` draws the entries of its grid and
 * `attribute` the rows of its bonus list. Both groups lie on the same spot and the first one
 * starts visible, so switching tabs means swapping their visibility. Each group also covers the
 * tab list, which stays clickable because the group lets the mouse through. `activeBtn` and its
 * label exist once and serve both pages.
 */
import { captions } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { PopUp } from '#content/kit/PopUp';
import { screen } from '#content/kit/place';
import { middle, size, text } from '#content/kit/type';

/**
 * Width shared by the tab list and both groups. Two tabs fill it exactly: 298 + 16 + 298 = 612.
 */
const inner = 612;

const tab = (
  <box width={298} height={64}>
    <box name="titleBox" width={298} height={64}>
      <image
        name="titleBg"
        skin="uiRes/protraitFrame/btn_blue_small_3.png"
        sizeGrid="0,34,0,34,0"
        width={298}
        height={64}
      />
      <label name="title" width={298} height={64} {...captions.secondary} fontSize={size.normal} />
    </box>
    <image name="smallRedDot" skin="uiRes/common1/dot.png" x={268} y={-6} visible={false} />
  </box>
);

/**
 * One entry's outer size together with the size of the picture centred in it. `cell` and the
 * enlarged preview in `Group` both read it, so a change affects both.
 */
interface CellSize {
  readonly width: number;
  readonly height: number;
  /** Width of its picture. */
  readonly wide: number;
  /**
   * Height of its picture. Keep it below `height`, or the centring offset turns negative: (146 -
   * 86) / 2 gives 30.
   */
  readonly high: number;
}

/**
 * Later children are drawn over earlier ones, so the selection frame and red dot must stay behind
 * the mask and lock in this order. Offsets follow from the size: a 188 wide cell with a 148 wide
 * picture puts the icon at x = 20 and the lock at x = 76.
 */
const cell = ({ width, height, wide, high }: CellSize) => (
  <box width={width} height={height}>
    <image {...frame('inset')} width={width} height={height} />
    <image name="itemIcon" x={(width - wide) / 2} y={(height - high) / 2} width={wide} height={high} />
    <image name="itemMask" {...frame('mask')} x={3} y={3} width={width - 6} height={height - 6} alpha={0.25} />
    <image
      name="lock"
      skin="uiRes/headicon/ty_icon_lock.png"
      x={(width - 36) / 2}
      y={(height - 36) / 2}
      width={36}
      height={36}
    />
    <image
      name="slotSort"
      {...frame('btn_amber')}
      x={(width - 70) / 2}
      y={(height - 28) / 2}
      width={70}
      height={28}
      visible={false}
    >
      <label text="使用中" width={70} height={28} {...middle} fontSize={size.small} bold color={text.onAmber} />
    </image>
    <image
      name="selectFrame"
      skin="uiRes/popup/select.png"
      sizeGrid="30,30,30,30,0"
      x={-2}
      y={-2}
      width={width + 4}
      height={height + 4}
      visible={false}
    />
    <image name="itemRedDot" skin="uiRes/common1/dot.png" x={width - 20} y={-4} visible={false} />
  </box>
);

/**
 * The value starts at x = 90 whatever the name's length, so a longer name would run into it. Three
 * rows need 3 * 36 + 2 = 110 of the list's 112.
 */
const attribute = (
  <box width={330} height={36}>
    <label name="_fashion_attrs_name" height={36} valign="middle" fontSize={size.normal} color={text.normal} />
    <label name="_fashion_attrs" x={90} height={36} valign="middle" fontSize={size.normal} bold color={text.green} />
  </box>
);

interface GroupSettings {
  /**
   * Suffix of the group's `var` names, such as `childBoxList2`. It also decides that page 1 starts
   * visible and that page 2 shows `head` behind the preview.
   */
  readonly place: 1 | 2;
  /**
   * Full `var` of the bonus list, passed in because the two names don't share one pattern.
   */
  readonly attributes: string;
  /**
   * Must be at least 2, since the gap calculation divides by `columns - 1`.
   */
  readonly columns: number;
  readonly size: CellSize;
}

/**
 * The gap spreads what the columns leave of 600: three of 188 leave 36, so 18 each, and four of
 * 138 leave 48, so 16 each. `size` is renamed here because the imported font sizes are used below.
 * The preview enlarges the picture by 1.1 and centres it again: 148 becomes 162.8, at x = 13.6.
 */
const Group = ({ place, attributes, columns, size: cellSize }: GroupSettings) => (
  <box var={`group_${place}`} width={inner} height={680} mouseThrough visible={place === 1}>
    <list
      var={`childBoxList${place}`}
      x={6}
      y={90}
      width={600}
      height={320}
      repeatX={columns}
      spaceX={(600 - columns * cellSize.width) / (columns - 1)}
      spaceY={14}
      vScrollBarSkin=""
      itemRender={cell(cellSize)}
    />
    <image {...frame('inset')} y={430} width={inner} height={236} alpha={0.8} />
    <box var={`selectBox${place}`} x={20} y={454} width={190} height={188}>
      <image {...frame('row')} width={190} height={188} />
      <image name="head" x={47} y={46} width={96} height={96} visible={place === 2} />
      <image
        name="itemIcon"
        x={(190 - cellSize.wide * 1.1) / 2}
        y={(188 - cellSize.high * 1.1) / 2}
        width={cellSize.wide * 1.1}
        height={cellSize.high * 1.1}
      />
    </box>
    <label var={`label_title${place}`} x={236} y={446} fontSize={size.large} bold color={text.amber} />
    <list var={attributes} x={236} y={492} width={350} height={112} repeatX={1} spaceY={1} itemRender={attribute} />
    <label
      var={`txt_getWay${place}`}
      x={236}
      y={612}
      width={356}
      height={40}
      valign="middle"
      overflow="shrink"
      fontSize={size.small}
      color={text.dim}
    />
  </box>
);

/** The player's chat bubbles and portrait frames, with their bonuses. */
export default (
  <view {...screen}>
    <PopUp title="个性装扮" height={890}>
      <list var="parentList" y={6} width={inner} height={64} repeatY={1} spaceX={16} itemRender={tab} />
      <Group place={1} attributes="list1_attrs" columns={3} size={{ width: 188, height: 146, wide: 148, high: 86 }} />
      <Group place={2} attributes="_list2_attrs" columns={4} size={{ width: 138, height: 146, wide: 116, high: 116 }} />
      <image
        var="activeBtn"
        skin="uiRes/common2/ty_btn _yellow_mid.png"
        sizeGrid="0,34,0,34,0"
        centerX={0}
        y={694}
        width={250}
        height={84}
        mouseEnabled
      >
        <label var="activeLabel" width={250} height={84} {...captions.secondary} />
        <image var="activeRedDot" skin="uiRes/common1/dot.png" x={222} y={-8} visible={false} />
      </image>
    </PopUp>
  </view>
);
