/** Packs the pictures of each atlas source into one image and writes the index files: atlas → its pictures. */
import { basename, resolve } from 'node:path';
import { pathToFileURL } from 'node:url';
import type { Drawing } from '../../content/art/Canvas';
import { effects } from '../../content/art/effects';
import type { AtlasFile, AtlasFrame } from '../../src/engine/assets/formats';
import { filesBelow, type Progress, write } from './output';
import { makeSheet } from './sheet';

type Pictures = Record<string, Drawing>;

/** Atlases that the login screens need, before the game's own index is read. */
const loginAtlases = ['loadingPre', 'loginPre'];

export async function makeAtlases(progress: Progress): Promise<void> {
  const index: Record<string, Record<string, string[]>> = { fileconfig_login: {}, fileconfig: {} };
  for (const [name, pictures] of await sources(progress)) {
    const atlas = `res/atlas/uiRes/${name}`;
    const names = await makeAtlas(atlas, `uiRes/${name}/`, pictures);
    index[loginAtlases.includes(name) ? 'fileconfig_login' : 'fileconfig']![`${atlas}.atlas`] = names;
  }
  for (const [name, atlases] of Object.entries(index)) write(`public/${name}.json`, JSON.stringify(atlases));
}

/** Frame animations: an atlas each, its pictures in playing order. */
export async function makeEffects(progress: Progress): Promise<void> {
  const atlases = Object.entries(effects).map(async ([name, draw]) => {
    await makeAtlas(`AnimRes/uiAnimRes/ue/${name}`, `${name}/`, draw(), true);
    progress(name);
  });
  await Promise.all(atlases);
}

async function sources(progress: Progress): Promise<[string, Pictures][]> {
  const found: [string, Pictures][] = [];
  for (const file of filesBelow('content/art/atlases')) {
    const name = basename(file, '.ts');
    progress(name);
    const path = resolve('content/art/atlases', file);
    const source: { default: Pictures } = await import(pathToFileURL(path).href);
    found.push([name, source.default]);
  }
  return found;
}

/** Answers the paths of its pictures. */
async function makeAtlas(atlas: string, prefix: string, pictures: Pictures, palette = false): Promise<string[]> {
  const drawings = Object.values(pictures);
  const { image, places } = await makeSheet(drawings, palette);
  const frames = Object.entries(pictures).map(([name, picture], i): [string, AtlasFrame] => {
    const { x, y } = places[i]!;
    return [`${name}.png`, [x, y, picture.width, picture.height]];
  });
  const file: AtlasFile = { prefix, frames: Object.fromEntries(frames) };
  write(`public/${atlas}.png`, image);
  write(`public/${atlas}.atlas`, JSON.stringify(file));
  return frames.map(([name]) => prefix + name);
}
