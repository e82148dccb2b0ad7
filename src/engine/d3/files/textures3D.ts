import { Texture3D, white } from '../Texture3D';

/** Pictures that 3D files name by path: each is loaded once and shared. */
class Textures3D {
  private readonly loads = new Map<string, Promise<Texture3D>>();

  /** Fetches and decodes a picture into what WebGL takes: an element or a canvas. The browser side gives it. */
  decode: (path: string) => Promise<unknown> = async () => null;

  /** White stands for a picture that can't be had. */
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
      return white;
    }
    const texture = Texture3D.fromImage(image);
    texture.url = path;
    texture.onDestroyed = () => this.loads.delete(path);
    return texture;
  }
}

export const textures3D = new Textures3D();
