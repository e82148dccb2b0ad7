/** Builds the 3D files: characters, scenery, effects and maps. */
import sharp from 'sharp';
import { maps } from '#content/maps/index';
import { drawings, files, sourceOf } from '#content/models/index';
import { type Made, type Progress, write } from './output';
import { inParallel } from './parallel';
import { render } from './render';
import { modelText } from './shots';
import { keyOf } from './sources';

/** Builds one 3D file and its textures. */
export async function makeModel(path: string): Promise<Made> {
  // "d3Models/wolf.lh" gives the figure "wolf". A path that doesn't match leaves the figure
  // undefined, and its builder is looked up in files.
  const [, figure] = /^d3Models\/(.+)\.lh$/.exec(path) ?? [];
  const model = await (figure ? modelText(figure) : files[path]!());
  // A builder may return bare text, which counts as a file without textures.
  const { text, pictures } = typeof model === 'string' ? { text: model, pictures: {} } : model;
  const made: Made = { [`d3Res/${path}`]: text };
  for (const [name, { data, width, height }] of Object.entries(pictures)) {
    // Raw pixels carry no size of their own, so data must hold width × height × 3 bytes, without
    // alpha.
    const image = sharp(data, { raw: { width, height, channels: 3 } });
    made[`d3Res/${name}`] = await image.jpeg({ quality: 92, chromaSubsampling: '4:4:4' }).toBuffer();
  }
  return made;
}

export async function makeModels(progress: Progress): Promise<void> {
  // Drawings and maps are written right here, one after another, on every call; only the 3D files
  // go through inParallel.
  for (const [path, draw] of Object.entries(drawings)) write(`public/${path}`, await render(draw()));
  for (const map of maps) write(`public/map/map_${map.mapId}.json`, JSON.stringify(map));

  // Scenes take longest, so they begin first.
  const paths = Object.keys(files).sort((a, b) => Number(b.endsWith('.ls')) - Number(a.endsWith('.ls')));
  await inParallel(
    'models',
    paths.map((path) => [path, keyOf(`content/models/${sourceOf(path)}.ts`)]),
    progress,
  );
}
