import type { Content } from '../Content';
import { DisplayNode } from '../DisplayNode';
import { Change } from '../Placement';
import {
  type Align,
  cssColor,
  defaultTextStyle,
  layoutText,
  type TextLayout,
  type TextStyle,
  type VAlign,
} from '../text';
import { setting } from './setting';

const SMALLEST_FONT = 10;

/** Draws a text in a single style. Without an explicit size it fits the text. */
export class TextField extends DisplayNode {
  @setting accessor text = '';
  /** Family list of a system font, or the name of a registered bitmap font. */
  @setting accessor font = defaultTextStyle.font;
  @setting accessor fontSize = defaultTextStyle.fontSize;
  /** "#fcf5f5", "0xfcf5f5" or a name such as "red". */
  @setting accessor color = defaultTextStyle.color;
  @setting accessor bold = false;
  @setting accessor italic = false;
  @setting accessor underline = false;
  /** Width of the outline. */
  @setting accessor stroke = 0;
  @setting accessor strokeColor = defaultTextStyle.strokeColor;
  @setting accessor align: Align = 'left';
  @setting accessor valign: VAlign = 'top';
  /** Breaks lines at the set width. */
  @setting accessor wordWrap = false;
  /** Gap between two lines. */
  @setting accessor leading = 0;
  @setting accessor letterSpacing = 0;
  /** How to handle text that exceeds the set size. */
  @setting accessor overflow: 'visible' | 'hidden' | 'ellipsis' | 'shrink' = 'visible';
  /** Placeholder shown while the text is empty. */
  @setting accessor prompt = '';
  @setting accessor promptColor = '#8496a9';
  /** Shows a dot for every character. */
  @setting accessor secret = false;
  /** Hides the text while the player edits it in the overlay. */
  @setting accessor edited = false;

  private laidOut: TextLayout | undefined;
  private drawn: Content | null = null;

  get textWidth(): number {
    return this.layout.width;
  }

  get textHeight(): number {
    return this.layout.height;
  }

  override get content(): Content | null {
    const { pieces } = this.layout;
    if (this.edited || pieces.length === 0) return null;
    this.drawn ??= { kind: 'text', pieces };
    return this.drawn;
  }

  redraw(): void {
    this.forget();
    if (this.hasWidth && this.hasHeight) this.mark(Change.content);
    else super.onSizeChange();
  }

  protected override onSizeChange(): void {
    this.forget();
    super.onSizeChange();
  }

  protected override measureWidth(): number {
    return this.layout.width;
  }

  protected override measureHeight(): number {
    return this.layout.height;
  }

  protected override showValue(value: string | number | boolean): void {
    this.text = String(value);
  }

  private forget(): void {
    this.laidOut = undefined;
    this.drawn = null;
    const clips = this.overflow === 'hidden' && this.hasWidth && this.hasHeight;
    if (clips) this.scrollRect = { x: 0, y: 0, width: this.width, height: this.height };
    else if (this.scrollRect) this.scrollRect = null;
  }

  private get layout(): TextLayout {
    this.laidOut ??= this.fit();
    return this.laidOut;
  }

  private fit(): TextLayout {
    const text = String(this.text ?? '');
    const color = text === '' ? this.promptColor : this.color;
    const shown = (this.secret ? '●'.repeat(text.length) : text) || this.prompt;
    const style = { ...this.style, color: cssColor(color) };
    const layout = this.lay(shown, style);
    if (this.fits(layout)) return layout;
    if (this.overflow === 'shrink') return this.shrink(shown, style);
    return this.overflow === 'ellipsis' ? this.shorten(shown, style) : layout;
  }

  private shrink(text: string, style: TextStyle): TextLayout {
    let { fontSize } = style;
    let layout = this.lay(text, style);
    while (!this.fits(layout) && fontSize > SMALLEST_FONT) {
      fontSize--;
      layout = this.lay(text, { ...style, fontSize });
    }
    return layout;
  }

  /** Lays out the longest prefix of the text that fits with an ellipsis. */
  private shorten(text: string, style: TextStyle): TextLayout {
    const characters = [...text];
    const first = (count: number): TextLayout => this.lay(`${characters.slice(0, count).join('')}…`, style);
    let fitting = 0;
    let tooMany = characters.length;
    while (tooMany - fitting > 1) {
      const middle = (fitting + tooMany) >> 1;
      if (this.fits(first(middle))) fitting = middle;
      else tooMany = middle;
    }
    return first(fitting);
  }

  private fits({ width, height }: TextLayout): boolean {
    return !(this.hasWidth && width > this.width + 0.5) && !(this.hasHeight && height > this.height + 0.5);
  }

  private lay(text: string, style: TextStyle): TextLayout {
    const { align, valign, leading, wordWrap } = this;
    return layoutText([{ text, style }], {
      align,
      valign,
      leading,
      wrap: wordWrap,
      width: this.hasWidth ? this.width : undefined,
      height: this.hasHeight ? this.height : undefined,
    });
  }

  private get style(): TextStyle {
    const { font, fontSize, color, bold, italic, underline, stroke, strokeColor, letterSpacing } = this;
    const outline = { stroke, strokeColor: cssColor(strokeColor) };
    return { font, fontSize, color, bold, italic, underline, letterSpacing, ...outline };
  }
}
