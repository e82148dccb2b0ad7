import { DisplayNode } from '../DisplayNode';
import { NodeEvent } from '../NodeEvent';
import { cssColor } from '../text';
import { setting } from './setting';
import { TextField } from './TextField';

type FieldOf<Control, Name extends keyof TextField> = ClassAccessorDecoratorResult<Control, TextField[Name]>;

/** Decorator for a setting that is forwarded to the inner text field. */
export const ofField =
  <Name extends keyof TextField>(name: Name) =>
  <Control extends { readonly textField: TextField }>(
    _target: ClassAccessorDecoratorTarget<Control, TextField[Name]>,
    _context: ClassAccessorDecoratorContext<Control, TextField[Name]>,
  ): FieldOf<Control, Name> => ({
    get() {
      return this.textField[name];
    },
    set(value) {
      this.textField[name] = value;
    },
  });

/** A text with an optional background. Without an explicit size it fits the text plus its padding. */
export class Label extends DisplayNode {
  /** Draws the text. It keeps showing this label's text if it is moved to another parent. */
  readonly textField = this.addChild(new TextField());

  @ofField('text') accessor text!: string;
  /** Family list of a system font, or the name of a registered bitmap font, which ignores `fontSize` and `color`. */
  @ofField('font') accessor font!: string;
  /** Defaults to 24. */
  @ofField('fontSize') accessor fontSize!: number;
  /** "#fcf5f5", "0xfcf5f5" or a name such as "red". Defaults to white. */
  @ofField('color') accessor color!: string;
  @ofField('bold') accessor bold!: boolean;
  @ofField('italic') accessor italic!: boolean;
  @ofField('underline') accessor underline!: boolean;
  /** Width of the outline. */
  @ofField('stroke') accessor stroke!: number;
  @ofField('strokeColor') accessor strokeColor!: string;
  @ofField('align') accessor align!: TextField['align'];
  @ofField('valign') accessor valign!: TextField['valign'];
  /** Breaks lines at the set width. */
  @ofField('wordWrap') accessor wordWrap!: boolean;
  /** Gap between two lines. */
  @ofField('leading') accessor leading!: number;
  @ofField('letterSpacing') accessor letterSpacing!: number;
  /** How to handle text that exceeds the set size. Defaults to 'visible'. */
  @ofField('overflow') accessor overflow!: TextField['overflow'];

  /** Space around the text as "top,right,bottom,left". */
  @setting accessor padding = '';
  @setting accessor bgColor = '';
  @setting accessor borderColor = '';

  constructor() {
    super();
    this.textField.on(NodeEvent.RESIZE, this, this.onTextSize);
  }

  get textWidth(): number {
    return this.textField.textWidth;
  }

  get textHeight(): number {
    return this.textField.textHeight;
  }

  redraw(): void {
    this.onSizeChange();
  }

  protected override onSizeChange(): void {
    this.placeText();
    this.drawBackground();
    super.onSizeChange();
  }

  protected override measureWidth(): number {
    const { left, right } = this.room;
    return this.textField.width + left + right;
  }

  protected override measureHeight(): number {
    const { top, bottom } = this.room;
    return this.textField.height + top + bottom;
  }

  protected override showValue(value: string | number | boolean): void {
    this.text = String(value);
  }

  private get room(): { top: number; right: number; bottom: number; left: number } {
    const [top = 0, right = 0, bottom = 0, left = 0] = this.padding ? this.padding.split(',').map(Number) : [];
    return { top, right, bottom, left };
  }

  private placeText(): void {
    const { textField } = this;
    const { top, right, bottom, left } = this.room;
    if (textField.parent === this) textField.pos(left, top);
    textField.size(
      this.hasWidth ? Math.max(0, this.width - left - right) : Number.NaN,
      this.hasHeight ? Math.max(0, this.height - top - bottom) : Number.NaN,
    );
  }

  private onTextSize(): void {
    if (!this.hasWidth || !this.hasHeight) this.onSizeChange();
  }

  private drawBackground(): void {
    const { bgColor, borderColor } = this;
    if (!bgColor && !borderColor) {
      this.graphics.clear();
      return;
    }
    this.graphics
      .clear()
      .drawRect(0, 0, this.width, this.height, bgColor && cssColor(bgColor), borderColor && cssColor(borderColor));
  }
}
