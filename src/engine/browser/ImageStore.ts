export async function decodeImage(url: string): Promise<HTMLImageElement> {
  const image = new Image();
  image.crossOrigin = 'anonymous';
  image.src = url;
  await image.decode();
  return image;
}

/** An image element would be decoded again, in the middle of a frame, when it is uploaded to the GPU. */
async function decodeForCard(url: string): Promise<ImageBitmap> {
  const response = await fetch(url);
  if (!response.ok) throw new Error(`${url}: ${response.status}`);
  return createImageBitmap(await response.blob());
}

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
