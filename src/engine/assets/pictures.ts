import type { Picture, Pictures } from '#engine';
import type { Atlas } from './Atlas';
import { atlasOf, packed } from './atlases';
import { loader } from './Loader';

const isPictureFile = /\.(png|jpe?g|webp)$/i;

/** Looks up pictures by path, whether they are in an atlas or in their own file. */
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
