export async function decodeImage(url: string): Promise<HTMLImageElement> {
  const image = new Image();
  image.crossOrigin = 'anonymous';
  image.src = url;
  await image.decode();
  return image;
}

/** Decoded image files by url, as long as the loader keeps them. */
export class ImageStore {
  private readonly images = new Map<string, HTMLImageElement>();

  /** `onFree` hears of every file that goes. */
  constructor(private readonly onFree: (url: string) => void) {}

  get(url: string): HTMLImageElement | undefined {
    return this.images.get(url);
  }

  async load(url: string): Promise<HTMLImageElement> {
    const image = await decodeImage(url);
    this.images.set(url, image);
    return image;
  }

  free(url: string): void {
    if (this.images.delete(url)) this.onFree(url);
  }
}
