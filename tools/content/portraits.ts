/** Renders the dialogue portraits from the character models: "hero_pics/<name>.png". */
import { readFileSync } from 'node:fs';
import { uniqBy } from 'es-toolkit';
import models from '#content/tables/cfg_mode';
import { hashOf, type Made, type Progress } from './output';
import { inParallel, type Job } from './parallel';
import { imageOf } from './shots';
import { keyOf } from './sources';

const MODELS = 'public/d3Res/d3Models';

/**
 * Models without a bodyTextureUrl drop out here, and several models may share one picture.
 */
const portrayed = models.flatMap((model) =>
  'bodyTextureUrl' in model ? { url: model.url, picture: String(model.bodyTextureUrl) } : [],
);

export async function makePortrait(picture: string): Promise<Made> {
  // Takes the first model with this picture. That is also the one uniqBy keeps in makePortraits,
  // so the job's key is a hash of the very file that is read here.
  const { url } = portrayed.find((model) => model.picture === picture)!;
  const prefab = JSON.parse(readFileSync(`${MODELS}/${url}`, 'utf8'));
  const image = imageOf(prefab, { model: url, frame: 'armedBust', width: 740, height: 860 });
  return { [`hero_pics/${picture}`]: await image.png({ palette: true, quality: 92, effort: 7 }).toBuffer() };
}

export async function makePortraits(progress: Progress): Promise<void> {
  // Part of every job's key, so a change of it renders all portraits again, while a changed model
  // file affects just its own.
  const renderer = keyOf('content/models/photo/photo.ts');
  const jobs = uniqBy(portrayed, ({ picture }) => picture).map(
    ({ url, picture }): Job => [picture, hashOf(renderer, readFileSync(`${MODELS}/${url}`))],
  );
  await inParallel('portraits', jobs, progress);
}
