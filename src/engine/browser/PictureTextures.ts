import { ImageSource, Rectangle, Texture } from 'pixi.js';
import type { Picture, Rect } from '#engine';

/** Pictures as the graphics card knows them: one source for each image file, cut into textures. */
export class PictureTextures {
  private readonly sources = new Map<string, ImageSource>();
  private readonly whole = new WeakMap<Picture, Texture>();

  constructor(private readonly imageOf: (sheet: string) => HTMLImageElement | undefined) {}

  /** The picture, or a part of it in its own points. Nothing when its file was dropped. */
  of(picture: Picture, part?: Rect): Texture {
    const source = this.source(picture.sheet);
    if (!source) return Texture.EMPTY;
    if (part) return cut(source, picture, part);
    let texture = this.whole.get(picture);
    if (texture?.source !== source) {
      texture = cut(source, picture, { x: 0, y: 0, width: picture.width, height: picture.height });
      this.whole.set(picture, texture);
    }
    return texture;
  }

  image(picture: Picture): HTMLImageElement | undefined {
    return this.imageOf(picture.sheet);
  }

  /** Frees the memory of a file that the loader has dropped. */
  drop(sheet: string): void {
    this.sources.get(sheet)?.destroy();
    this.sources.delete(sheet);
  }

  private source(sheet: string): ImageSource | undefined {
    const known = this.sources.get(sheet);
    if (known) return known;
    const image = this.imageOf(sheet);
    if (!image) return undefined;
    const source = new ImageSource({ resource: image, alphaMode: 'premultiply-alpha-on-upload' });
    this.sources.set(sheet, source);
    return source;
  }
}

/** What an atlas has trimmed off stays empty. */
function cut(source: ImageSource, { frame, offset, width, height }: Picture, part: Rect): Texture {
  const sheet = frame ?? { x: 0, y: 0, width, height };
  const { x: left, y: top } = offset ?? { x: 0, y: 0 };
  const x = Math.max(part.x, left);
  const y = Math.max(part.y, top);
  const right = Math.min(part.x + part.width, left + sheet.width);
  const bottom = Math.min(part.y + part.height, top + sheet.height);
  if (right <= x || bottom <= y) return Texture.EMPTY;
  return new Texture({
    source,
    frame: new Rectangle(sheet.x + x - left, sheet.y + y - top, right - x, bottom - y),
    orig: new Rectangle(0, 0, part.width, part.height),
    trim: new Rectangle(x - part.x, y - part.y, right - x, bottom - y),
  });
}
