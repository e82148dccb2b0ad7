/*
 * Draws a value as a row of glyphs cut from equally wide cells of one picture. A character's
 * position in `sheet` selects its cell, and each cut glyph is cached until the picture changes.
 * Every redraw goes through `onSizeChange`, which rebuilds the text pieces from the value, spacing
 * and alignment.
 */
import type { Picture } from '../Content';
import type { TextPiece } from '../text';
import { cutPicture, frameOf } from './Skin';
import { Skinned } from './Skinned';
import { setting } from './setting';

const shares = { left: 0, center: 0.5, right: 1 };

/** Shows a value using a picture that holds a row of characters. */
export class FontClip extends Skinned {
  /** The characters in the picture, in their order. */
  @setting accessor sheet = '0123456789';
  @setting accessor value = '';
  @setting accessor spaceX = 0;
  @setting accessor align: keyof typeof shares = 'left';

  private readonly glyphs = new Map<string, Picture>();

  redraw(): void {
    this.onSizeChange();
  }

  protected override onPicture(): void {
    this.glyphs.clear();
    this.redraw();
  }

  protected override onSizeChange(): void {
    const pitch = this.glyphWidth + this.spaceX;
    // Shares out the spare width: a node 100 wide with 60 of text starts at 20 when centred.
    const start = (this.width - this.measureWidth()) * shares[this.align];
    const pieces: TextPiece[] = [...String(this.value)].flatMap((character, i) => {
      const picture = this.glyph(character);
      // A character that is not in `sheet` draws nothing but still takes up its place, because `x`
      // depends on the index in the value.
      if (!picture) return [];
      return [{ picture, x: start + i * pitch, y: 0, width: picture.width, height: picture.height }];
    });
    this.content = pieces.length > 0 ? { kind: 'text', pieces } : null;
    super.onSizeChange();
  }

  protected override measureWidth(): number {
    const count = String(this.value).length;
    // No gap follows the last character: three glyphs of 20 with a `spaceX` of 2 give 3 * 22 - 2 =
    // 64.
    return count > 0 ? count * (this.glyphWidth + this.spaceX) - this.spaceX : 0;
  }

  protected override measureHeight(): number {
    return this.source.picture?.height ?? 0;
  }

  protected override showValue(value: string | number | boolean): void {
    this.value = String(value);
  }

  private get glyphWidth(): number {
    return (this.source.picture?.width ?? 0) / (this.sheet.length || 1);
  }

  private glyph(character: string): Picture | undefined {
    const { picture } = this.source;
    const index = this.sheet.indexOf(character);
    if (!picture || index < 0) return undefined;
    let glyph = this.glyphs.get(character);
    if (!glyph) {
      glyph = cutPicture(picture, frameOf(picture, this.sheet.length, 1, index));
      this.glyphs.set(character, glyph);
    }
    return glyph;
  }
}
