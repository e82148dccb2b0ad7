import { type Picture, type Pictures, timer } from '#engine';
import { Atlas } from './Atlas';
import { atlasOf, packed } from './atlases';
import { loader } from './Loader';
import { awaitLine } from './missingPictures';

const isPictureFile = /\.(png|jpe?g|webp)$/i;

/**
 * Gets the loaded pictures and atlases among the files ready to be drawn, as those that have not been shown for a while
 * leave the graphics card. Returns undefined if all are ready.
 */
export function restorePictures(paths: readonly string[]): Promise<unknown> | undefined {
  const restoring = paths
    .filter((path) => isPictureFile.test(path) || path.endsWith('.atlas'))
    .flatMap((path) => {
      const file = loader.get<Atlas | Picture>(path);
      const sheet = file instanceof Atlas ? file.sheet.sheet : file?.sheet;
      return (sheet && loader.restoreImage(sheet)) || [];
    });
  return restoring.length > 0 ? Promise.allSettled(restoring) : undefined;
}

/** Looks up pictures by path, whether they are in an atlas or in their own file. */
export const pictures: Pictures = {
  get: (path) => packed.get(path) ?? (isPictureFile.test(path) ? loader.get<Picture>(path) : undefined),
  load: (path, done) => {
    const file = atlasOf(path) ?? path;
    if (loader.isRefused(file)) {
      timer.callLater(null, () => done(undefined));
      return;
    }
    loader.load(file, (isLoaded: boolean) => {
      if (!isLoaded) awaitLine(file);
      done(pictures.get(path));
    });
  },
  atlas: (path) => {
    const atlas = loader.get<Atlas>(path);
    return atlas && [...atlas.pictures.values()];
  },
};
