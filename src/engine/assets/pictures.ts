import type { Picture, Pictures } from '#engine';
import type { Atlas } from './Atlas';
import type { AtlasMapFile } from './formats';
import { loader } from './Loader';
import { packed } from './readers';

const atlasByPicture = new Map<string, string>();

/** Path of the atlas file that holds a picture. */
export const atlasOf = (picture: string): string | undefined => atlasByPicture.get(picture);

export const atlases = {
  /** Learns from a map file which atlas holds which picture; a further file adds to the first. */
  enable(file: string, done?: (ok: boolean) => void): void {
    loader.need(file, 'json').then(
      (map) => {
        for (const [atlas, paths] of Object.entries(map as AtlasMapFile)) {
          for (const path of paths) atlasByPicture.set(path, atlas);
        }
        done?.(true);
      },
      () => done?.(false),
    );
  },
};

const isPictureFile = /\.(png|jpe?g|webp)$/i;

/** Pictures by path, whether they lie in an atlas or in a file of their own. */
export const pictures: Pictures = {
  get: (path) => packed.get(path) ?? (isPictureFile.test(path) ? loader.get<Picture>(path) : undefined),
  load: (path, done) => {
    loader.load(atlasOf(path) ?? path, () => done(pictures.get(path)));
  },
  atlas: (path) => {
    const atlas = loader.get<Atlas>(path);
    return atlas && [...atlas.pictures.values()];
  },
};
