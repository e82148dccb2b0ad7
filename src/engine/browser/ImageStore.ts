export async function decodeImage(url: string): Promise<HTMLImageElement> {
  const image = new Image();
  image.crossOrigin = 'anonymous';
  image.src = url;
  await image.decode();
  return image;
}

/** An element would be decoded once more, in the middle of a frame, when the graphics card gets it. */
async function decodeForCard(url: string): Promise<ImageBitmap> {
  const response = await fetch(url);
  if (!response.ok) throw new Error(`${url}: ${response.status}`);
  return createImageBitmap(await response.blob());
}

/** Decoded image files by url, as long as the loader keeps them. */
export class ImageStore {
  private readonly images = new Map<string, ImageBitmap>();

  /** `onFree` hears of every file that goes. */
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
