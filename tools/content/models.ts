/** Figures, scenery, effects and maps. */
import { existsSync, readFileSync } from 'node:fs';
import sharp from 'sharp';
import { maps } from '#content/maps/index';
import { drawings, files } from '#content/models/index';
import { filesBelow, hashOfFiles, type Progress, write } from './output';
import { inParallel } from './parallel';
import { render } from './render';

/** Keeps what was made last, beside the key of its sources. */
const CACHE = '.cache/models';
const FEATURES = 'content/features';
const folders = ['content/models', 'content/maps', 'content/art', 'src/engine/d3/format'];

/** Sources that can't change a file of a folder. */
const unrelated: readonly (readonly [path: string, sources: RegExp])[] = [
  ['d3Scenes/', /^content\/(art|models\/figures\/(heroes|people|creatures))\//],
  ['ue/', /^content\/(models\/(figures|scenes)|maps)\//],
  ['', /^content\/(art|models\/scenes|maps)\//],
];

interface Kept {
  readonly key: string;
  /** Paths below "d3Res/". */
  readonly made: readonly string[];
}

/** Makes one file, and the pictures that go with it, into the cache. */
export async function makeModel(path: string, key: string): Promise<void> {
  const made = files[path]!();
  const { text, pictures } = typeof made === 'string' ? { text: made, pictures: {} } : made;
  write(`${CACHE}/${path}`, text);
  for (const [name, { data, width, height }] of Object.entries(pictures)) {
    const image = sharp(data, { raw: { width, height, channels: 3 } });
    write(`${CACHE}/${name}`, await image.jpeg({ quality: 92, chromaSubsampling: '4:4:4' }).toBuffer());
  }
  const kept: Kept = { key, made: [path, ...Object.keys(pictures)] };
  write(`${CACHE}/${path}.key`, JSON.stringify(kept));
}

/** Adds the files of content/features that the sources import, directly or through each other. */
function withFeatureFiles(sources: readonly string[]): string[] {
  const found = new Set(sources);
  for (const file of found) {
    const imports = file.startsWith(FEATURES) ? /from '\.\/(\w+)'/g : /from '#content\/features\/(\w+)'/g;
    for (const [, name] of readFileSync(file, 'utf8').matchAll(imports)) found.add(`${FEATURES}/${name}.ts`);
  }
  return [...found];
}

export async function makeModels(progress: Progress): Promise<void> {
  for (const [path, draw] of Object.entries(drawings)) write(`public/${path}`, await render(draw()));
  for (const map of maps) write(`public/map/map_${map.mapId}.json`, JSON.stringify(map));

  const sources = folders.flatMap((folder) => filesBelow(folder).map((file) => `${folder}/${file}`));
  const keys = unrelated.map(([start, others]) => {
    const related = withFeatureFiles(sources.filter((file) => !others.test(file)));
    return [start, hashOfFiles(related)] as const;
  });
  const keyOf = (path: string): string => keys.find(([start]) => path.startsWith(start))![1];
  const keptOf = (path: string): Kept | undefined => {
    const file = `${CACHE}/${path}.key`;
    return existsSync(file) ? JSON.parse(readFileSync(file, 'utf8')) : undefined;
  };

  const changed = Object.keys(files).filter((path) => keptOf(path)?.key !== keyOf(path));
  // Scenes take longest, so they begin first.
  changed.sort((a, b) => Number(b.endsWith('.ls')) - Number(a.endsWith('.ls')));
  await inParallel(
    'model',
    changed.map((path) => [path, keyOf(path)] as const),
    progress,
  );
  for (const path of Object.keys(files)) {
    for (const name of keptOf(path)!.made) write(`public/d3Res/${name}`, readFileSync(`${CACHE}/${name}`));
  }
}
