import { ImageSource, Rectangle, Texture } from 'pixi.js';
import type { Picture, Rect } from '#engine';
import { cutPicture } from '#src/engine/core/controls/Skin';

/** Pictures as the graphics card knows them: one source for each image file, cut into textures. */
export class PictureTextures {
  private readonly sources = new Map<string, ImageSource>();
  private readonly whole = new WeakMap<Picture, Texture>();

  constructor(private readonly imageOf: (sheet: string) => ImageBitmap | undefined) {}

  /** The picture, or a part of it in its own points. One that was shown before its file was dropped lasts. */
  of(picture: Picture, part?: Rect): Texture {
    let texture = this.whole.get(picture);
    const source = this.source(picture.sheet) ?? texture?.source;
    if (!source) return Texture.EMPTY;
    if (texture?.source !== source) {
      texture = textureOf(source, picture);
      this.whole.set(picture, texture);
    }
    return part ? textureOf(source, cutPicture(picture, part)) : texture;
  }

  /** Frees the memory of a file that the loader has dropped. What still shows it takes its memory again. */
  drop(sheet: string): void {
    this.sources.get(sheet)?.unload();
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
function textureOf(source: ImageSource, { frame, offset, width, height }: Picture): Texture {
  const { x, y, width: right, height: down } = frame ?? { x: 0, y: 0, width, height };
  if (right <= 0 || down <= 0) return Texture.EMPTY;
  return new Texture({
    source,
    frame: new Rectangle(x, y, right, down),
    orig: new Rectangle(0, 0, width, height),
    trim: new Rectangle(offset?.x ?? 0, offset?.y ?? 0, right, down),
  });
}
