/** Builds the images that are not part of an atlas. */
import { pictures } from '#content/art/pictures';
import type { Made, Progress } from './output';
import { inParallel } from './parallel';
import { render } from './render';
import { keyOfDrawings } from './shots';

/**
 * The path serves as the key in the table of pictures and as the file's place below public/.
 */
export async function makePicture(path: string): Promise<Made> {
  return { [path]: await render(pictures[path]!(), path.endsWith('.jpg') ? 'jpg' : 'png') };
}

/**
 * All jobs pass the same sources key, so its change renders every picture again.
 */
export const makePictures = (progress: Progress): Promise<void> =>
  inParallel(
    'pictures',
    Object.keys(pictures).map((path) => [path, keyOfDrawings('content/art/pictures.ts')]),
    progress,
  );
