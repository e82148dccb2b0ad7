/** Renders the shots of 3D models that drawings name; see `content/art/rendered.ts`. */
import { memoize } from 'es-toolkit';
import sharp, { type Sharp } from 'sharp';
import { photo, type Shot } from '#content/models/photo/photo';
import type { Prefab } from '#content/models/photo/posed';
import { cached, hashOf } from './output';
import { keyOf, sourcesOf } from './sources';

const SHOT = /href="shot:([^"]+)"/g;

const keyOfModels = (): string =>
  hashOf(keyOf('content/models/photo/subjects.ts'), keyOf('content/models/photo/photo.ts'));

/** Like `keyOf`, for a file of drawings. It also changes with the renderer, if the file uses it. */
export const keyOfDrawings = (file: string): string =>
  sourcesOf(file).includes('content/art/rendered.ts') ? hashOf(keyOf(file), keyOfModels()) : keyOf(file);

/** A cache key for an SVG text. It also changes with the models, if the text shows any. */
export const keyOfSvg = (svg: string): string => (svg.search(SHOT) < 0 ? svg : svg + keyOfModels());

/** Returns the text of a model's 3D file. It is built once, however many drawings show the model. */
export async function modelText(model: string): Promise<string> {
  const text = await cached(`${hashOf(model, keyOf('content/models/photo/subjects.ts'))}.lh`, async () => {
    const { subjects } = await import('#content/models/photo/subjects');
    return Buffer.from(subjects[model]!(model));
  });
  return text.toString();
}

const prefabOf = memoize(async (model: string): Promise<Prefab> => JSON.parse(await modelText(model)));

export function imageOf(prefab: Prefab, shot: Shot): Sharp {
  const { pixels, width, height } = photo(prefab, shot);
  return sharp(pixels, { raw: { width, height, channels: 4 } }).resize(shot.width, shot.height);
}

/** Returns the SVG text with each shot embedded as a PNG. */
export async function withShots(svg: string): Promise<string> {
  let text = svg;
  for (const [href, encoded = ''] of svg.matchAll(SHOT)) {
    const shot: Shot = JSON.parse(decodeURIComponent(encoded));
    const png = await cached(`${hashOf(encoded, keyOfModels())}.png`, async () =>
      imageOf(await prefabOf(shot.model), shot)
        .png()
        .toBuffer(),
    );
    text = text.replace(href, `href="data:image/png;base64,${png.toString('base64')}"`);
  }
  return text;
}
