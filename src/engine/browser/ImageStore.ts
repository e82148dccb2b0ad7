import { download } from './download';

/** An image for textures of 3D models. */
export interface DecodedImage {
  readonly element: HTMLImageElement;
  /** Its pixels, bottom row first. Undefined if the browser can't prepare them. */
  readonly pixels: ImageBitmap | undefined;
}

/** Only Safari knows `GestureEvent`, and `popover` since version 17. Before that it has faults in flipped bitmaps. */
const canFlip = !('GestureEvent' in globalThis) || 'popover' in HTMLElement.prototype;

export const decodeImage = (url: string): Promise<DecodedImage> =>
  download(url, 'blob', async (file) => {
    const element = new Image();
    element.src = URL.createObjectURL(file);
    try {
      const loaded = new Promise((done, failed) => {
        element.onload = done;
        element.onerror = failed;
      });
      const options = { imageOrientation: 'flipY', premultiplyAlpha: 'none' } as const;
      const [pixels] = await Promise.all([canFlip ? createImageBitmap(file, options) : undefined, loaded]);
      return { element, pixels };
    } finally {
      URL.revokeObjectURL(element.src);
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
    const image = await download(url, 'blob', async (file) => {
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
