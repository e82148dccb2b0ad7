import { loader } from '#assets';
import { defineMaterial, type MaterialType, PropertyMaterial } from '#d3';
import { services } from '#engine';

/** A material of the game: its shader's sources are files of the pack. */
export abstract class CustomMaterial extends PropertyMaterial {
  /** Builds the shader from loaded sources, one path for each pass, and makes the class known to material files. */
  static init(this: MaterialType, ...paths: string[]): void {
    const sources = paths.map((path) => loader.get<string>(path));
    const missing = paths.filter((_, index) => !sources[index]?.includes('&'));
    // Files that name this material then fall back to a plain one; a start-up that ends here would help nobody.
    if (missing.length > 0) services.log.error(`Shader sources missing: ${missing.join()}`);
    // biome-ignore lint/complexity/noThisInStatic: every class hands over itself
    else defineMaterial(this, sources as string[]);
  }
}
