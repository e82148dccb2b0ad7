import { loader } from '#assets';
import { defineMaterial, type MaterialType, PropertyMaterial } from '#d3';
import { services } from '#engine';

/** Base of the game's materials, whose shader sources are files in the pack. */
export abstract class CustomMaterial extends PropertyMaterial {
  /** Builds the shader from loaded sources, one path per pass, and registers the class for material files. */
  static init(this: MaterialType, ...paths: string[]): void {
    const sources = paths.map((path) => loader.get<string>(path));
    const missing = paths.filter((_, index) => !sources[index]?.includes('&'));
    // Only log it: files that use this material fall back to a plain one, which is better than failing the start-up.
    if (missing.length > 0) services.log.error(`Shader sources missing: ${missing.join()}`);
    // biome-ignore lint/complexity/noThisInStatic: every class hands over itself
    else defineMaterial(this, sources as string[]);
  }
}
