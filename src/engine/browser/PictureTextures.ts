import { Rectangle, Texture, type TextureSource } from 'pixi.js';
import type { Picture, Rect } from '#engine';
import { cutPicture } from '#src/engine/core/controls/Skin';
import type { StoredImage } from './ImageStore';
import { UploadSource } from './UploadSource';

/** GPU textures for pictures: one source per image file, cut into textures. */
export class PictureTextures {
  private readonly sources = new Map<string, TextureSource>();
  private readonly whole = new WeakMap<Picture, Texture>();

  /** `upload` sends a texture to the graphics card. */
  constructor(
    private readonly imageOf: (sheet: string) => StoredImage | undefined,
    private readonly upload: (source: TextureSource) => void,
  ) {}

  /** Sends a file to the graphics card before anything shows it, since a large one takes longer than a frame. */
  prepare(sheet: string): void {
    const image = this.imageOf(sheet);
    const source = this.source(sheet);
    if (!image || !source) return;
    this.upload(source);
    image.pixels?.close();
    image.pixels = undefined;
  }

  /**
   * Returns the texture of a picture, or of a part of it in the picture's coordinates. A picture that has been shown
   * keeps working after its file is unloaded.
   */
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

  /** Frees the GPU memory of an unloaded file. It is uploaded again if something still shows it. */
  drop(sheet: string): void {
    this.sources.get(sheet)?.unload();
    this.sources.delete(sheet);
  }

  private source(sheet: string): TextureSource | undefined {
    const known = this.sources.get(sheet);
    if (known) return known;
    const image = this.imageOf(sheet);
    if (!image) return undefined;
    const { naturalWidth: width, naturalHeight: height } = image.element;
    const source = new UploadSource({ width, height, make: () => image.pixels ?? image.element });
    this.sources.set(sheet, source);
    return source;
  }
}

/** Margins that the atlas trimmed off stay transparent. */
function textureOf(source: TextureSource, { frame, offset, width, height }: Picture): Texture {
  const { x, y, width: right, height: down } = frame ?? { x: 0, y: 0, width, height };
  if (right <= 0 || down <= 0) return Texture.EMPTY;
  return new Texture({
    source,
    frame: new Rectangle(x, y, right, down),
    orig: new Rectangle(0, 0, width, height),
    trim: new Rectangle(offset?.x ?? 0, offset?.y ?? 0, right, down),
  });
}
