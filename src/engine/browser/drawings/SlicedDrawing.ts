/*
 * Hands the picture's border sizes to a `NineSliceSprite`, which keeps the corners at their size
 * and stretches the rest.
 */
import { NineSliceSprite, Texture } from 'pixi.js';
import { set } from '#engine';
import type { ContentOf, Drawing, Tools } from './Drawing';

/** Draws a nine-slice picture with stretched edges and middle. */
export class SlicedDrawing implements Drawing {
  readonly display = new NineSliceSprite({ texture: Texture.EMPTY });

  constructor(private readonly tools: Tools) {}

  show({ picture, grid, width, height, tint }: ContentOf<'picture'>): void {
    // The order is top, right, bottom, left, as in CSS. The content must have a grid when it comes
    // here.
    const [topHeight, rightWidth, bottomHeight, leftWidth] = grid!;
    const texture = this.tools.textures.of(picture);
    set(this.display, { texture, topHeight, rightWidth, bottomHeight, leftWidth, width, height });
    this.display.tint = tint ?? 0xffffff;
  }

  destroy(): void {
    this.display.destroy();
  }
}
