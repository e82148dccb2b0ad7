/*
 * Shows BBCode in a text element and keeps the owner's box as large as the text. Setup is lazy:
 * `onAwake` and the setters all go through `init`, so a setter may be called before the script
 * awakes. `init` reads the style fields once, so a later change to them has no effect, and changes
 * then have to go through the style or the setters.
 */
import { type DisplayNode, type HtmlText, Script, set } from '#engine';
import { childrenOf } from '#src/ui/children';
import type { Hosts } from '#src/ui/scenes/shapes';
import { RichTextAlignType, RichTextUtil, RichTextVAlignType } from '#src/ui/text/RichTextUtil';

/** Layout anchors for each alignment. */
const vertical = {
  top: { top: 0, centerY: undefined, bottom: undefined },
  middle: { top: undefined, centerY: 0, bottom: undefined },
  bottom: { top: undefined, centerY: undefined, bottom: 0 },
} satisfies Record<RichTextVAlignType, Partial<DisplayNode>>;
/**
 * The undefined entries matter: they clear the anchor of the previous alignment, which would
 * otherwise stay beside the new one.
 */
const horizontal = {
  left: { left: 0, centerX: undefined, right: undefined },
  center: { left: undefined, centerX: 0, right: undefined },
  right: { left: undefined, centerX: undefined, right: 0 },
} satisfies Record<RichTextAlignType, Partial<DisplayNode>>;

/** Shows a text with BBCode in the child "html" of its box. */
export class BBCodeComp extends Script {
  declare owner: Hosts['Bus/Common/BBCodeComp'];

  bbcode = '';
  family = 'MicrosoftYaHei';
  fontSize = 22;
  color = '#E5E5E5';
  align = RichTextAlignType.left;
  valign = RichTextVAlignType.top;
  leading: number | undefined;
  width: number | undefined;

  private html: HtmlText | null = null;

  override onAwake(): void {
    this.init();
  }

  get x(): number {
    return this.owner.x;
  }
  set x(x: number) {
    this.owner.x = x;
  }

  get y(): number {
    return this.owner.y;
  }
  set y(y: number) {
    this.owner.y = y;
  }

  getStyle(): HtmlText['style'] {
    return this.init().style;
  }

  setBBCode(text: string): void {
    // Runs before `bbcode` is replaced, so a first call draws the preset text and then overwrites
    // it.
    const html = this.init();
    this.bbcode = text;
    html.innerHTML = RichTextUtil.parseBBCode(RichTextUtil.convertAll(text));
    this.fitBox();
  }

  setLeading(leading?: number): void {
    this.setNumber('leading', leading);
  }

  setLetterSpacing(spacing?: number): void {
    this.setNumber('letterSpacing', spacing);
  }

  setBoxValign(align: RichTextVAlignType): void {
    // The box gets its size before it is anchored.
    this.fitBox();
    set(this.owner, vertical[align]);
  }

  setBoxAlign(align: RichTextAlignType): void {
    this.fitBox();
    set(this.owner, horizontal[align]);
  }

  /** Finds and styles the text element on first use. */
  private init(): HtmlText {
    if (this.html) return this.html;
    // Must be set before `setBoxValign` is called below, because `fitBox` does nothing while it is
    // null.
    this.html = childrenOf(this.owner).html;
    const { family, fontSize, align, valign, leading, width, color, bbcode } = this;
    set(this.html.style, { family, fontSize, align, valign });
    this.setBoxValign(valign);
    // A leading of 0 is applied, but a width of 0 counts as not set.
    set(this.html.style, { color, ...(leading !== undefined && { leading }), ...(width && { width }) });
    // With a blank preset, the element keeps the content it already has.
    if (bbcode.trim()) {
      this.html.innerHTML = RichTextUtil.parseBBCode(bbcode);
      this.fitBox();
    }
    return this.html;
  }

  private fitBox(): void {
    if (this.html) this.owner.size(this.html.contextWidth, this.html.contextHeight);
  }

  private setNumber(name: 'leading' | 'letterSpacing', value: unknown): void {
    // Fetching the style also runs the setup. A value that isn't a number is ignored, so calling a
    // setter without an argument changes nothing.
    const style = this.getStyle();
    if (style && typeof value === 'number') style[name] = value;
  }
}
