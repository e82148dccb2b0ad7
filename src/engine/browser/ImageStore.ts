import { download } from './download';

/** Returns an image element, as textures of 3D models need it. */
export const decodeImage = (url: string): Promise<HTMLImageElement> =>
  download(url, async (response) => {
    const image = new Image();
    image.src = URL.createObjectURL(await response.blob());
    try {
      await image.decode();
      return image;
    } finally {
      URL.revokeObjectURL(image.src);
    }
  });

/** An image file, and its pixels from the decoding until they have gone to the graphics card. */
export interface StoredImage {
  readonly file: Blob;
  readonly width: number;
  readonly height: number;
  pixels?: ImageBitmap;
}

/** The images that the loader caches, by url. */
export class ImageStore {
  private readonly images = new Map<string, StoredImage>();

  /** `onLoad` and `onFree` are called with the url of every loaded or freed image. */
  constructor(
    private readonly onLoad: (url: string) => void,
    private readonly onFree: (url: string) => void,
  ) {}

  get(url: string): StoredImage | undefined {
    return this.images.get(url);
  }

  async load(url: string): Promise<{ width: number; height: number }> {
    const image = await download(url, async (response) => {
      const file = await response.blob();
      const pixels = await createImageBitmap(file);
      return { file, width: pixels.width, height: pixels.height, pixels };
    });
    this.images.set(url, image);
    this.onLoad(url);
    return image;
  }

  free(url: string): void {
    if (this.images.delete(url)) this.onFree(url);
  }
}
