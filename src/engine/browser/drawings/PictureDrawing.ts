import { Container, NineSliceSprite, Sprite, type Texture, TilingSprite } from 'pixi.js';
import type { ContentOf, Drawing, Tools } from './Drawing';

type PictureContent = ContentOf<'picture'>;

/** A picture: plain, stretched between fixed margins, or repeated between them. */
export class PictureDrawing implements Drawing {
  readonly display = new Container();
  private plain: Sprite | null = null;
  private sliced: NineSliceSprite | null = null;
  private part: Texture | null = null;

  constructor(private readonly tools: Tools) {}

  show(content: PictureContent): void {
    const { picture, part, grid, tint } = content;
    const texture = this.tools.textures.of(picture, part);
    if (!grid) this.showPlain(texture, content);
    else if (grid[4]) this.showRepeated(content);
    else this.showSliced(texture, content);
    this.display.tint = tint ?? 0xffffff;
    this.part?.destroy();
    this.part = part ? texture : null;
  }

  destroy(): void {
    this.part?.destroy();
    this.display.destroy({ children: true });
  }

  private showPlain(texture: Texture, { width, height }: PictureContent): void {
    this.plain ??= this.replaceBy(new Sprite());
    this.plain.texture = texture;
    this.plain.setSize(width, height);
  }

  private showSliced(texture: Texture, { grid, width, height }: PictureContent): void {
    const [topHeight, rightWidth, bottomHeight, leftWidth] = grid!;
    this.sliced ??= this.replaceBy(new NineSliceSprite({ texture }));
    Object.assign(this.sliced, { texture, topHeight, rightWidth, bottomHeight, leftWidth, width, height });
  }

  /** Corners as they are; edges and middle are tiled. */
  private showRepeated({ picture, grid, width, height }: PictureContent): void {
    const [top, right, bottom, left] = grid!;
    const columns = bands(picture.width, width, left, right);
    const rows = bands(picture.height, height, top, bottom);
    const tiles = rows.flatMap((row) =>
      columns.map((column) => {
        const part = { x: column.from, y: row.from, width: column.length, height: row.length };
        const texture = this.tools.textures.of(picture, part);
        return new TilingSprite({ texture, x: column.at, y: row.at, width: column.room, height: row.room });
      }),
    );
    this.clear();
    for (const tile of tiles) this.display.addChild(tile);
  }

  private replaceBy<T extends Container>(view: T): T {
    this.clear();
    return this.display.addChild(view);
  }

  private clear(): void {
    for (const old of this.display.removeChildren()) old.destroy();
    this.plain = this.sliced = null;
  }
}

/** One side of the grid: where each band of the picture begins, its length, and where and how wide it is drawn. */
function bands(length: number, room: number, start: number, end: number) {
  return [
    { from: 0, length: start, at: 0, room: start },
    { from: start, length: length - start - end, at: start, room: room - start - end },
    { from: length - end, length: end, at: room - end, room: end },
  ].filter((band) => band.length > 0 && band.room > 0);
}
