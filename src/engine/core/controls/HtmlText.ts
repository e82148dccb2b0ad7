import type { Content } from '../Content';
import { DisplayNode } from '../DisplayNode';
import { contains, type Rect } from '../geometry';
import { NodeEvent, type PointerEvent } from '../NodeEvent';
import { services } from '../services';
import {
  type Align,
  cssColor,
  defaultTextStyle,
  type InlinePicture,
  layoutText,
  parseMarkup,
  type Span,
  type TextLayout,
  type TextRun,
  type VAlign,
} from '../text';
import { setting } from './setting';

/** Default style of a marked-up text, which its tags can override. */
export class HtmlStyle {
  @setting accessor family = defaultTextStyle.font;
  @setting accessor fontSize = defaultTextStyle.fontSize;
  @setting accessor color = defaultTextStyle.color;
  @setting accessor bold = false;
  @setting accessor italic = false;
  /** Width of the outline. */
  @setting accessor stroke = 0;
  @setting accessor strokeColor = defaultTextStyle.strokeColor;
  @setting accessor align: Align = 'left';
  @setting accessor valign: VAlign = 'top';
  /** Gap between two lines. */
  @setting accessor leading = 0;
  /** Distance between lines, including `leading`; 0 uses the font's height. */
  @setting accessor lineHeight = 0;
  @setting accessor letterSpacing = 0;
  /** Breaks lines at the set width. */
  @setting accessor wordWrap = true;

  constructor(private readonly owner: HtmlText) {}

  /** The size is forwarded to the element. */
  get width(): number {
    return this.owner.width;
  }
  set width(width: number) {
    this.owner.width = width;
  }

  get height(): number {
    return this.owner.height;
  }
  set height(height: number) {
    this.owner.height = height;
  }

  redraw(): void {
    this.owner.redraw();
  }
}

/**
 * Rich text with colours, sizes, pictures and links, using the tags that `parseMarkup` supports. Clicking a link emits
 * LINK with its `href`.
 */
export class HtmlText extends DisplayNode {
  readonly style = new HtmlStyle(this);
  @setting accessor innerHTML = '';

  private laidOut: TextLayout | undefined;
  private spans: readonly Span[] = [];
  private hearsClicks = false;
  private drawn: Content | null = null;

  /** Width of the text as it is laid out. */
  get contextWidth(): number {
    return this.result.width;
  }

  get contextHeight(): number {
    return this.result.height;
  }

  override get content(): Content | null {
    const { pieces } = this.result;
    if (pieces.length === 0) return null;
    this.drawn ??= { kind: 'text', pieces };
    return this.drawn;
  }

  /** Lays the text out again. This happens automatically when the text, style or size changes. */
  layout(): void {
    this.redraw();
  }

  redraw(): void {
    this.onSizeChange();
  }

  /** Includes overflowing text, so that a scrolling parent can reach it. */
  override ownBounds(): Rect {
    const { width, height, contextWidth, contextHeight } = this;
    return { x: 0, y: 0, width: Math.max(width, contextWidth), height: Math.max(height, contextHeight) };
  }

  protected override renewPictures(): void {
    if (this.spans.some(({ image }) => image && !services.pictures.get(image.src))) this.redraw();
  }

  protected override onSizeChange(): void {
    this.laidOut = undefined;
    this.drawn = null;
    super.onSizeChange();
    if (this.hearsClicks || !/href\s*=/i.test(this.innerHTML)) return;
    this.hearsClicks = true;
    this.on(NodeEvent.CLICK, this, this.onClick);
  }

  protected override measureWidth(): number {
    return this.result.width;
  }

  protected override measureHeight(): number {
    return this.result.height;
  }

  protected override showValue(value: string | number | boolean): void {
    this.innerHTML = String(value);
  }

  private get result(): TextLayout {
    this.laidOut ??= this.lay();
    return this.laidOut;
  }

  private lay(): TextLayout {
    const { style } = this;
    this.spans = parseMarkup(String(this.innerHTML ?? ''), {
      font: style.family,
      fontSize: style.fontSize,
      color: cssColor(style.color),
      bold: style.bold,
      italic: style.italic,
      underline: false,
      stroke: style.stroke,
      strokeColor: cssColor(style.strokeColor),
      letterSpacing: style.letterSpacing,
    });
    return layoutText(
      withoutLastBreak(this.spans).map((span) => this.runOf(span)),
      {
        width: this.hasWidth ? this.width : undefined,
        height: this.hasHeight ? this.height : undefined,
        wrap: style.wordWrap,
        align: style.align,
        valign: style.valign,
        leading: style.leading,
        lineHeight: style.lineHeight,
      },
    );
  }

  private runOf({ image, ...span }: Span): TextRun {
    return image ? { ...span, inline: this.pictureOf(image) } : span;
  }

  /** A picture that is not loaded yet reserves its declared size and triggers a new layout when it arrives. */
  private pictureOf({ src, width, height, valign }: NonNullable<Span['image']>): InlinePicture {
    const picture = services.pictures.get(src);
    if (!picture) services.pictures.load(src, (loaded) => loaded && !this.destroyed && this.redraw());
    const ratio = picture ? picture.width / picture.height : 1;
    return {
      picture,
      valign,
      width: width ?? (height ? height * ratio : (picture?.width ?? 0)),
      height: height ?? (width ? width / ratio : (picture?.height ?? 0)),
    };
  }

  private onClick({ stageX, stageY }: PointerEvent): void {
    const { x, y } = this.globalToLocal({ x: stageX, y: stageY });
    const link = this.result.links.find((area) => contains(area, x, y));
    if (!link) return;
    const opensPage = this.spans.some((span) => span.opensPage && span.href === link.href);
    if (opensPage && /^https?:\/\//i.test(link.href)) services.openPage(link.href);
    this.event(NodeEvent.LINK, link.href);
  }
}

/** A trailing line break does not start another line. */
function withoutLastBreak(spans: readonly Span[]): readonly Span[] {
  return spans.at(-1)?.text === '\n' ? spans.slice(0, -1) : spans;
}
