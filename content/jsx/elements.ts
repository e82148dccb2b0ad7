/*
 * Declares which settings each kind of element accepts. The interfaces build on one common base,
 * and the map at the end assigns one of them to every element name, adding a few extra fields
 * where only a single element needs them. Every setting is optional, and there are types alone
 * here: no defaults, and no checks while the program runs.
 */
import type { SceneNode } from './jsx-runtime';

/** What every control can be given. */
export interface NodeSettings {
  /**
   * Not the variable name: `jsx` takes `var` out of the props and stores it beside them, while
   * `name` stays among the props.
   */
  name?: string;
  x?: number;
  y?: number;
  width?: number;
  height?: number;
  scaleX?: number;
  scaleY?: number;
  rotation?: number;
  alpha?: number;
  visible?: boolean;
  pivotX?: number;
  pivotY?: number;
  anchorX?: number;
  anchorY?: number;
  /**
   * A component may pass undefined for any of these, as `Advice` does with `y` or `bottom`,
   * because `jsx` drops undefined values.
   */
  top?: number;
  bottom?: number;
  left?: number;
  right?: number;
  centerX?: number;
  centerY?: number;
  zOrder?: number;
  gray?: boolean;
  mouseEnabled?: boolean;
  mouseThrough?: boolean;
  hitTestPrior?: boolean;
  cacheAsBitmap?: boolean;
}

interface TextSettings extends NodeSettings {
  text?: string;
  font?: string;
  fontSize?: number;
  color?: string;
  bold?: boolean;
  italic?: boolean;
  underline?: boolean;
  stroke?: number;
  strokeColor?: string;
  bgColor?: string;
  borderColor?: string;
  align?: 'left' | 'center' | 'right';
  valign?: 'top' | 'middle' | 'bottom';
  wordWrap?: boolean;
  leading?: number;
  letterSpacing?: number;
  padding?: string;
  /**
   * A plain string, so a misspelt value compiles, unlike in `align` and `valign`, which accept
   * only the words listed.
   */
  overflow?: string;
}

interface ImageSettings extends NodeSettings {
  skin?: string;
  sizeGrid?: string;
  /**
   * A number and not a colour: the kit's `Bar` uses it for the filled share, from 0 to 1.
   */
  fill?: number;
  color?: string;
}

interface ButtonSettings extends NodeSettings {
  skin?: string;
  sizeGrid?: string;
  stateNum?: number;
  label?: string;
  labelSize?: number;
  labelColors?: string;
  labelFont?: string;
  labelStroke?: number;
  labelStrokeColor?: string;
  labelBold?: boolean;
  labelPadding?: string;
  selected?: boolean;
}

interface RowSettings extends NodeSettings {
  space?: number;
  align?: string;
}

/**
 * Inherits the button settings, so `label` and `labels` are both accepted here. `labels` is one
 * string for the whole group, not an array.
 */
interface GroupSettings extends ButtonSettings {
  labels?: string;
  selectedIndex?: number;
  space?: number;
  direction?: string;
}

interface ListSettings extends NodeSettings {
  repeatX?: number;
  repeatY?: number;
  spaceX?: number;
  spaceY?: number;
  selectEnable?: boolean;
  vScrollBarSkin?: string;
  hScrollBarSkin?: string;
  /**
   * Takes one node. A fragment does not fit, because `Fragment` returns an array even though the
   * JSX types call it a single `SceneNode`.
   */
  itemRender?: SceneNode;
}

/**
 * Shared by progress bars, sliders and scroll bars. The interface of the same name in the kit's
 * `Bar` is a separate one.
 */
interface BarSettings extends NodeSettings {
  skin?: string;
  sizeGrid?: string;
  value?: number;
  min?: number;
  max?: number;
}

/** Element name → what it can be given. */
export interface ElementSettings {
  view: NodeSettings;
  scene: NodeSettings;
  dialog: NodeSettings;
  sprite: NodeSettings;
  box: NodeSettings;
  hbox: RowSettings;
  vbox: RowSettings;
  image: ImageSettings;
  label: TextSettings;
  textinput: TextSettings & {
    prompt?: string;
    promptColor?: string;
    maxChars?: number;
    restrict?: string;
    type?: string;
    editable?: boolean;
    multiline?: boolean;
    skin?: string;
    sizeGrid?: string;
  };
  button: ButtonSettings;
  checkbox: ButtonSettings;
  radio: ButtonSettings;
  radiogroup: GroupSettings;
  tab: GroupSettings;
  combobox: GroupSettings & { itemSize?: number; visibleNum?: number };
  clip: NodeSettings & {
    skin?: string;
    clipX?: number;
    clipY?: number;
    index?: number;
    interval?: number;
    autoPlay?: boolean;
  };
  fontclip: NodeSettings & { skin?: string; sheet?: string; value?: string; spaceX?: number; align?: string };
  progress: BarSettings;
  hslider: BarSettings;
  vslider: BarSettings;
  vscrollbar: BarSettings;
  hscrollbar: BarSettings;
  panel: NodeSettings & { vScrollBarSkin?: string; hScrollBarSkin?: string };
  list: ListSettings;
  html: NodeSettings & { innerHTML?: string };
  frames: NodeSettings & { interval?: number; loop?: boolean };
  d3view: NodeSettings;
}
