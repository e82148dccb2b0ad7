/*
 * Supplies the pieces that the guild's views share, from captioned values to item rows. A name
 * prop ends up as the var of the node to be filled, so it must be unique within a view.
 * BuildingHead combines Amount and Help with fixed variables, contribution_num and help, so a view
 * that uses it should not add another Help. It can refer to constants declared further down
 * because its body runs on rendering, after the module has loaded.
 */
import { frame } from '#content/kit/frames';
import { ItemCell } from '#content/kit/ItemCell';
import { middle, outlined, size, text } from '#content/kit/type';

/** A caption followed by its value. */
export const Fact = ({
  label,
  name,
  captionWidth = 120,
  width,
  ...place
}: {
  label: string;
  /**
   * Variable of the value label, not of the surrounding box.
   */
  name: string;
  x: number;
  y: number;
  /**
   * Width of caption and value together. A Fact of 220 with a caption of 108 leaves 112 for the
   * value, whose text shrinks to fit.
   */
  width: number;
  /**
   * Has to stay below width, since the value gets the difference.
   */
  captionWidth?: number;
}) => (
  <box {...place} width={width} height={36} mouseThrough>
    <label text={label} width={captionWidth} height={36} valign="middle" fontSize={22} color={text.dim} />
    <label
      var={name}
      x={captionWidth}
      width={width - captionWidth}
      height={36}
      valign="middle"
      fontSize={size.normal}
      bold
      overflow="shrink"
      color={text.bright}
    />
  </box>
);

/** The head of a popup: the building's level, the player's contribution and the help button. */
export const BuildingHead = ({ caption, level, x, y }: { caption: string; level: string; x: number; y: number }) => (
  <>
    <label text={caption} x={x} y={y} height={44} valign="middle" fontSize={size.normal} color={text.dim} />
    <label
      var={level}
      x={x + 108}
      y={y}
      height={44}
      valign="middle"
      fontSize={30}
      bold
      color={text.amber}
      {...outlined}
    />
    <Amount name="contribution_num" icon={contributionIcon} x={350} y={y} width={190} />
    <Help x={562} y={y - 2} />
  </>
);

/** Column headers of a list. */
export const Columns = ({
  y = 0,
  width = 680,
  columns,
}: {
  y?: number;
  width?: number;
  /**
   * The x counts from the header's left edge and the caption is centred in its width, so both
   * should match the cells of the list below.
   */
  columns: readonly (readonly [caption: string, x: number, width: number])[];
}) => (
  <box y={y} width={width} height={44}>
    <image {...frame('plate')} width={width} height={44} />
    {columns.map(([caption, x, across]) => (
      <label text={caption} x={x} width={across} height={44} {...middle} fontSize={22} color={text.amber} />
    ))}
  </box>
);

/** The help button of a page or popup. */
export const Help = (place: { x: number; y: number }) => (
  <image var="help" skin="uiRes/common1/btn_help.png" {...place} width={46} height={46} mouseEnabled />
);
/** A currency icon followed by an amount. */
export const Amount = ({
  name,
  icon,
  width,
  ...place
}: {
  name: string;
  icon: string;
  x: number;
  y: number;
  /**
   * Whole width including the icon. At 190 the frame takes 176 from x 14, partly under the icon,
   * and the number gets 128 from x 50, ending 12 before the edge.
   */
  width: number;
}) => (
  <box {...place} width={width} height={44}>
    <image {...frame('amount')} x={14} width={width - 14} height={44} />
    <image skin={icon} width={42} height={42} y={1} />
    <label
      var={name}
      x={50}
      width={width - 62}
      height={44}
      {...middle}
      fontSize={size.normal}
      bold
      color={text.bright}
      {...outlined}
    />
  </box>
);

export const contributionIcon = 'uiRes/main-view/icon_sys_zongmengongxian.png';
export const goldIcon = 'uiRes/common2/coin.png';
export const diamondIcon = 'uiRes/common2/icon_diamond.png';

/** One row of items. */
export const Rewards = ({
  name,
  ...place
}: {
  name: string;
  x?: number;
  /**
   * Alternative to x; the types allow both or neither, so the caller should give one.
   */
  centerX?: number;
  y: number;
  /**
   * A row of n cells needs 100 * n - 8, for example 492 for five; further items have to be
   * scrolled to.
   */
  width: number;
}) => (
  <list
    var={name}
    {...place}
    height={92}
    repeatY={1}
    spaceX={8}
    hScrollBarSkin=""
    itemRender={<ItemCell size={92} />}
  />
);
