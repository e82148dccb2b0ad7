import { type FirstPixels, Texture3D, white } from '../Texture3D';

interface DecodedPicture {
  readonly element: unknown;
  readonly pixels: FirstPixels | undefined;
}

/** Textures that 3D files refer to by path. Each is loaded once and shared. */
class Textures3D {
  private readonly loads = new Map<string, Promise<Texture3D>>();

  /** Fetches and decodes a picture. Set by the browser package. Without it, all textures are white. */
  decode: (path: string) => Promise<DecodedPicture | null> = async () => null;

  /** Rejects if the picture can't be loaded, so that the file which refers to it is loaded again, too. */
  load(path: string): Promise<Texture3D> {
    let load = this.loads.get(path);
    if (!load) {
      load = this.read(path);
      this.loads.set(path, load);
      load.catch(() => this.loads.delete(path));
    }
    return load;
  }

  private async read(path: string): Promise<Texture3D> {
    const image = await this.decode(path);
    if (!image) return white;
    const texture = Texture3D.fromImage(image.element);
    if (image.pixels) texture.sendFirst(image.pixels);
    texture.url = path;
    texture.onDestroyed = () => this.loads.delete(path);
    return texture;
  }
}

export const textures3D = new Textures3D();
