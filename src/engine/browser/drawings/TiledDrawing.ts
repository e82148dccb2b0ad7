/*
 * Cuts the picture into up to nine parts and covers the area of each with a `TilingSprite`, so
 * that edges and middle repeat instead of stretching. All tiles are built anew on each `show`.
 */
import { Container, TilingSprite } from 'pixi.js';
import type { ContentOf, Drawing, Tools } from './Drawing';

/** Draws a nine-slice picture with tiled edges and middle. */
export class TiledDrawing implements Drawing {
  readonly display = new Container();

  constructor(private readonly tools: Tools) {}

  show({ picture, grid, width, height, tint }: ContentOf<'picture'>): void {
    const [top, right, bottom, left] = grid!;
    this.clear();
    for (const row of bands(picture.height, height, top, bottom)) {
      for (const column of bands(picture.width, width, left, right)) {
        const part = { x: column.from, y: row.from, width: column.length, height: row.length };
        const texture = this.tools.textures.of(picture, part);
        const place = { x: column.at, y: row.at, width: column.room, height: row.room };
        this.display.addChild(new TilingSprite({ texture, ...place }));
      }
    }
    this.display.tint = tint ?? 0xffffff;
  }

  destroy(): void {
    this.clear();
    this.display.destroy();
  }

  private clear(): void {
    // Each tile takes the texture of its part with it, but not the source behind it, which pixi
    // would free only with `textureSource`.
    for (const tile of this.display.removeChildren()) tile.destroy({ texture: true });
  }
}

/** Returns the three bands along one axis, each with its start and length in the picture and on the screen. */
function bands(length: number, room: number, start: number, end: number) {
  // A length of 30 in a room of 100 with borders of 10 gives bands from 0, 10 and 20, placed at 0,
  // 10 and 90 with rooms of 10, 80 and 10. A border of 0, or a middle without room, is dropped.
  return [
    { from: 0, length: start, at: 0, room: start },
    { from: start, length: length - start - end, at: start, room: room - start - end },
    { from: length - end, length: end, at: room - end, room: end },
  ].filter((band) => band.length > 0 && band.room > 0);
}
