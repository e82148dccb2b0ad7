/*
 * Provides the controls that lie over a fight: icon buttons, a leave button and the radiation
 * gauge. `SideButton` can stand alone or serve as the cell of a list, and both the column and the
 * row of buttons repeat that same cell under the same runtime class. They differ just in direction
 * and anchoring. Everything is anchored to the right or the bottom except where a caller gives
 * `top`, so callers pass distances from the edges.
 */
import { frame } from '#content/kit/frames';
import { everywhere } from '#content/kit/place';
import { heavy, middle, size, text } from '#content/kit/type';

/**
 * `skin` and `label` go to the icon and the title inside; the remaining settings land on the outer
 * box, which takes the taps.
 */
interface SideButtonSettings {
  /**
   * For a button that stands alone in a view.
   */
  var?: string;
  /**
   * For a button inside a repeated cell, where it is looked up by name.
   */
  name?: string;
  skin?: string;
  label?: string;
  right?: number;
  top?: number;
  bottom?: number;
}

/** An icon button with a label, for use during fights. */
export const SideButton = ({ skin, label, ...place }: SideButtonSettings) => (
  <box width={104} height={116} mouseEnabled {...place}>
    <image {...frame('inset')} width={104} height={116} alpha={0.55} />
    <image name="icon" skin={skin} width={76} height={76} x={14} />
    <label
      name="title"
      text={label}
      y={80}
      width={104}
      height={30}
      {...middle}
      fontSize={size.small}
      color={text.bright}
      {...heavy}
    />
  </box>
);

/**
 * Leaves icon and title empty, to be filled for each cell through the names `icon` and `title`.
 * The size must match `SideButton`, and the width of 104 is also built into the row's width below.
 */
const button = (
  <box width={104} height={116}>
    <SideButton name="click" />
  </box>
);

/** Buttons at the right edge. */
export const SideButtons = ({ top }: { top: number }) => (
  <list
    var="rightList"
    runtime="Bus/Common/BattleRightListRunTime"
    right={6}
    top={top}
    width={104}
    height={372}
    repeatX={1}
    spaceY={8}
    itemRender={button}
  />
);

interface FightButtonsSettings {
  /**
   * Becomes the list's `var`, not its node name. Its default equals the variable of `SideButtons`,
   * so a view that holds both has to pass another one.
   */
  name?: string;
  /**
   * Number of columns, which also sets the width: two give 112 × 2 - 8 = 216, two cells of 104 and
   * one gap of 8.
   */
  count?: number;
  right?: number;
  bottom?: number;
}

/** The same buttons in a row below the fighters. By default it lies level with `LeaveButton`. */
export const FightButtons = ({ name = 'rightList', count = 2, right = 12, bottom = 134 }: FightButtonsSettings) => (
  <list
    var={name}
    runtime="Bus/Common/BattleRightListRunTime"
    right={right}
    bottom={bottom}
    width={112 * count - 8}
    height={116}
    repeatX={count}
    repeatY={1}
    spaceX={8}
    itemRender={button}
  />
);

/**
 * Its middle lies 42 above `bottom`. A value of 150 puts it at 192, the same as the default row of
 * `FightButtons` at 134 + 58.
 */
export const LeaveButton = ({ bottom }: { bottom: number }) => (
  <button var="goBack" skin="uiRes/common1/btn_back.png" stateNum={1} x={20} bottom={bottom} width={84} height={84} />
);

/** The player's radiation and its limit. The question mark explains its effect. */
export const Radiation = ({ help, ...place }: { help: string; top?: number; bottom?: number }) => (
  <box var="rad_box" right={12} {...place} width={214} height={92}>
    <image {...frame('tip')} {...everywhere} alpha={0.9} />
    <image skin="uiRes/worldBoss/icon_radiation.png" x={10} y={8} width={36} height={36} />
    <label text="辐射值" x={52} y={8} height={36} valign="middle" fontSize={size.small} color={text.green} {...heavy} />
    <box var={help} x={170} y={8} width={36} height={36} mouseEnabled>
      <image skin="uiRes/common1/btn_help.png" width={36} height={36} />
    </box>
    <image {...frame('bar_back')} x={12} y={52} width={147} height={26} />
    <image var="rad_bar" {...frame('bar_green')} x={16} y={56} width={139} height={18} />
    <label
      var="rad_num"
      x={12}
      y={52}
      width={147}
      height={26}
      {...middle}
      fontSize={size.small}
      color={text.bright}
      {...heavy}
    />
  </box>
);
