import { TextureSource } from 'pixi.js';

interface Pixels {
  readonly width: number;
  readonly height: number;
  readonly resolution?: number;
  /** Returns the pixels. Called whenever the texture goes to the graphics card. */
  readonly make: () => TexImageSource;
  /** Whether there are any pixels yet. Without them the texture is transparent. */
  readonly isMade?: () => boolean;
}

/**
 * A texture whose pixels are made for each upload and not kept. pixi frees textures that nothing has drawn for a minute,
 * and uploads them again when they are next drawn.
 */
export class UploadSource extends TextureSource<TexImageSource> {
  private readonly isMade: () => boolean;

  constructor({ width, height, resolution = 1, make, isMade = () => true }: Pixels) {
    super({ width: width / resolution, height: height / resolution, resolution });
    this.isMade = isMade;
    this.uploadMethodId = 'image';
    this.alphaMode = 'premultiply-alpha-on-upload';
    this.autoGarbageCollect = true;
    // The base class declares a plain field. It clears it when the texture is destroyed.
    Object.defineProperty(this, 'resource', { get: make, set: () => {} });
  }

  // pixi asks for these before each upload.
  override get resourceWidth(): number {
    return this.isMade() ? this.pixelWidth : 0;
  }
  override get resourceHeight(): number {
    return this.isMade() ? this.pixelHeight : 0;
  }

  /** Uploads new pixels of the same size, if the texture is on the graphics card. */
  override update(): void {
    this.emit('update', this);
  }
}
