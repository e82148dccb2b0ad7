import { Rectangle, Texture, type TextureSource } from 'pixi.js';
import type { Picture, Rect } from '#engine';
import { cutPicture } from '#src/engine/core/controls/Skin';
import type { StoredImage } from './ImageStore';
import { UploadSource } from './UploadSource';

/** Takes the place of an image until it is decoded. */
const NOTHING = new ImageData(1, 1);

/**
 * GPU textures for pictures: one source per image file, cut into textures. Images are decoded and uploaded between the
 * frames, since a large one takes longer than a frame.
 */
export class PictureTextures {
  private readonly sources = new Map<string, TextureSource>();
  private onCard = new WeakSet<StoredImage>();
  private readonly decoding = new Map<StoredImage, Promise<void>>();
  private readonly whole = new WeakMap<Picture, Texture>();

  /** `upload` sends a texture to the graphics card. */
  constructor(
    private readonly imageOf: (sheet: string) => StoredImage | undefined,
    private readonly upload: (source: TextureSource) => void,
  ) {}

  /** Sends a decoded file to the graphics card before anything shows it. */
  prepare(sheet: string): void {
    const image = this.imageOf(sheet);
    const source = this.source(sheet);
    if (image && source) this.send(image, source);
  }

  /** Prepares a file again after its texture was freed. Returns undefined if it is still on the graphics card. */
  restore(sheet: string): Promise<void> | undefined {
    const image = this.imageOf(sheet);
    const source = this.source(sheet);
    return image && source && !this.onCard.has(image) ? this.decode(image, source) : undefined;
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

  /** Call it when the graphics card has lost all textures. */
  forget(): void {
    this.onCard = new WeakSet();
  }

  private source(sheet: string): TextureSource | undefined {
    const known = this.sources.get(sheet);
    if (known) return known;
    const image = this.imageOf(sheet);
    if (!image) return undefined;
    const make = (): TexImageSource => {
      // Something shows it that has not waited for it. It appears a few frames later.
      if (!image.pixels) this.decode(image, source).catch(() => {});
      return image.pixels ?? NOTHING;
    };
    const isMade = (): boolean => image.pixels !== undefined;
    const source = new UploadSource({ width: image.width, height: image.height, make, isMade });
    source.on('unload', () => this.onCard.delete(image));
    this.sources.set(sheet, source);
    return source;
  }

  private decode(image: StoredImage, source: TextureSource): Promise<void> {
    const before = this.decoding.get(image);
    if (before) return before;
    const sending = createImageBitmap(image.file)
      .then((pixels) => {
        image.pixels = pixels;
        this.send(image, source);
      })
      .finally(() => this.decoding.delete(image));
    this.decoding.set(image, sending);
    return sending;
  }

  private send(image: StoredImage, source: TextureSource): void {
    source.unload();
    this.upload(source);
    this.onCard.add(image);
    image.pixels?.close();
    image.pixels = undefined;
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
