/** Figures, scenery, effects and maps. */
import sharp from 'sharp';
import { maps } from '../../content/maps';
import { drawings, files } from '../../content/models';
import { type Progress, write } from './output';
import { render } from './render';

/** Answers how long the texts became. */
export async function makeModel(path: string): Promise<number> {
  const made = files[path]!();
  const { text, pictures } = typeof made === 'string' ? { text: made, pictures: {} } : made;
  write(`public/d3Res/${path}`, text);
  for (const [name, { data, width, height }] of Object.entries(pictures)) {
    const image = sharp(data, { raw: { width, height, channels: 3 } });
    write(`public/d3Res/${name}`, await image.jpeg({ quality: 92, chromaSubsampling: '4:4:4' }).toBuffer());
  }
  return text.length;
}

export async function makeTextures(): Promise<void> {
  for (const [path, draw] of Object.entries(drawings)) write(`public/${path}`, await render(draw()));
}

export async function makeModels(progress: Progress): Promise<void> {
  await makeTextures();
  for (const path of Object.keys(files)) {
    progress(path);
    await makeModel(path);
    // Lets the progress line through.
    await new Promise((done) => setImmediate(done));
  }
  for (const map of maps) write(`public/map/map_${map.mapId}.json`, JSON.stringify(map));
}
