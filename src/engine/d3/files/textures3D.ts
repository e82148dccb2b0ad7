import { type FirstPixels, Texture3D, white } from '../Texture3D';

interface DecodedPicture {
  readonly element: unknown;
  readonly pixels: FirstPixels | undefined;
}

/** Textures that 3D files refer to by path. Each is loaded once and shared. */
class Textures3D {
  private readonly loads = new Map<string, Promise<Texture3D>>();
  /** How many pictures have failed to load. Files that refer to them are white there. */
  failures = 0;

  /** Fetches and decodes a picture. Set by the browser package. */
  decode: (path: string) => Promise<DecodedPicture | null> = async () => null;

  /** Falls back to white if the picture fails to load. */
  load(path: string): Promise<Texture3D> {
    let load = this.loads.get(path);
    if (!load) {
      load = this.read(path);
      this.loads.set(path, load);
    }
    return load;
  }

  private async read(path: string): Promise<Texture3D> {
    const image = await this.decode(path).catch(() => null);
    if (!image) {
      this.loads.delete(path);
      this.failures++;
      return white;
    }
    const texture = Texture3D.fromImage(image.element);
    if (image.pixels) texture.sendFirst(image.pixels);
    texture.url = path;
    texture.onDestroyed = () => this.loads.delete(path);
    return texture;
  }
}

export const textures3D = new Textures3D();
