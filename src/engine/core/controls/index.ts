/*
 * Gathers the controls behind one import and maps the element names of scenes to their classes.
 * The types below are derived from that table: first the names, then the settings each control
 * accepts. Settings are found by checking each field's value type and whether it can be written. A
 * new entry in the table therefore extends the types without further edits.
 */
import { Dialog, Scene, type SceneFile, View } from '../scene';
import { Box, Sprite } from './Box';
import { Button } from './Button';
import { RadioGroup, Tab } from './ButtonGroup';
import { CheckBox, Radio } from './CheckBox';
import { Clip } from './Clip';
import { ComboBox } from './ComboBox';
import { D3View } from './D3View';
import { FontClip } from './FontClip';
import { FrameAnimation } from './FrameAnimation';
import { HtmlText } from './HtmlText';
import { Image } from './Image';
import { Label } from './Label';
import { List } from './List';
import { Panel } from './Panel';
import { ProgressBar } from './ProgressBar';
import { HScrollBar, VScrollBar } from './ScrollBar';
import { HSlider, VSlider } from './Slider';
import { HBox, VBox } from './Stack';
import { TextInput } from './TextInput';

export * from './Box';
export * from './Button';
export * from './ButtonGroup';
export * from './CheckBox';
export * from './Clip';
export * from './ComboBox';
export * from './D3View';
export * from './FontClip';
export * from './FrameAnimation';
export * from './HtmlText';
export * from './Image';
export * from './Label';
export * from './List';
export * from './Panel';
export * from './ProgressBar';
export * from './ScrollBar';
export * from './Slider';
export * from './Stack';
export * from './TextField';
export * from './TextInput';

/** Every control that a scene can name. */
export const controls = {
  sprite: Sprite,
  view: View,
  scene: Scene,
  dialog: Dialog,
  box: Box,
  hbox: HBox,
  vbox: VBox,
  image: Image,
  label: Label,
  textinput: TextInput,
  button: Button,
  checkbox: CheckBox,
  radio: Radio,
  radiogroup: RadioGroup,
  tab: Tab,
  combobox: ComboBox,
  clip: Clip,
  fontclip: FontClip,
  progress: ProgressBar,
  hslider: HSlider,
  vslider: VSlider,
  hscrollbar: HScrollBar,
  vscrollbar: VScrollBar,
  panel: Panel,
  list: List,
  html: HtmlText,
  frames: FrameAnimation,
  d3view: D3View,
};
export type ControlName = keyof typeof controls;

/**
 * Compares two types for identity by way of generic functions. Plain assignability would not do,
 * since it ignores `readonly`.
 */
type Same<A, B> = (<T>() => T extends A ? 1 : 2) extends <T>() => T extends B ? 1 : 2 ? true : false;
/**
 * The first mapped type keeps a field's `readonly` modifier and the second strips it, so the two
 * are identical only for a writable field.
 */
type IsWritable<Control, Field extends keyof Control> = Same<
  { [Name in Field]: Control[Field] },
  { -readonly [Name in Field]: Control[Field] }
>;
/**
 * A field's whole type has to fit in here, so a union with an object or a function is left out.
 * `undefined` is included for fields such as the `align` of `HBox`.
 */
type Plain = string | number | boolean | null | undefined;
/** Node fields that a scene cannot set. */
type Hidden = 'changes' | 'drawnInFrame' | 'dataSource';

/** The settings that a scene can give a control: its writable plain fields and a list's cell template. */
export type Settings<Control> = {
  /**
   * A key mapped to `never` disappears. This drops methods, and also fields with only a getter,
   * such as `textWidth` in `TextField`.
   */
  [Field in keyof Control as Field extends Hidden
    ? never
    : Control[Field] extends Plain
      ? IsWritable<Control, Field> extends true
        ? Field
        : never
      : never]?: Control[Field];
} & (Control extends List ? { itemRender?: SceneFile } : unknown);

/** Maps each element name to its settings. */
export type ControlSettings = { [Name in ControlName]: Settings<InstanceType<(typeof controls)[Name]>> };
