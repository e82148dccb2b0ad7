import type { Picture } from '#engine';
import type { AtlasMapFile } from './formats';
import { loader } from './Loader';

const atlasByPicture = new Map<string, string>();

/** Pictures of all loaded atlases by their path. */
export const packed = new Map<string, Picture>();

/** Returns the path of the atlas file that contains a picture. */
export const atlasOf = (picture: string): string | undefined => atlasByPicture.get(picture);

export const atlases = {
  /** Loads a map file that lists the pictures of each atlas. Further map files are merged in. */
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
