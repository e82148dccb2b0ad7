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

/** An image element would be decoded again, in the middle of a frame, when it is uploaded to the GPU. */
const decodeForCard = (url: string): Promise<ImageBitmap> =>
  download(url, async (response) => createImageBitmap(await response.blob()));

/** Decoded images by url, kept for as long as the loader caches them. */
export class ImageStore {
  private readonly images = new Map<string, ImageBitmap>();

  /** `onFree` is called with the url of every freed image. */
  constructor(private readonly onFree: (url: string) => void) {}

  get(url: string): ImageBitmap | undefined {
    return this.images.get(url);
  }

  async load(url: string): Promise<ImageBitmap> {
    const image = await decodeForCard(url);
    this.images.set(url, image);
    return image;
  }

  free(url: string): void {
    if (this.images.delete(url)) this.onFree(url);
  }
}
