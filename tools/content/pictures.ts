/** Pictures that have a file of their own. */
import { pictures } from '#content/art/pictures';
import { type Progress, write } from './output';
import { inParallel } from './parallel';
import { render } from './render';

export async function makePicture(path: string): Promise<void> {
  write(`public/${path}`, await render(pictures[path]!(), path.endsWith('.jpg') ? 'jpg' : 'png'));
}

export const makePictures = (progress: Progress): Promise<void> =>
  inParallel(
    'picture',
    Object.keys(pictures).map((path) => [path]),
    progress,
  );
