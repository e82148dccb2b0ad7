/** Packs the pictures of each atlas source into one image and writes the index files: atlas → its pictures. */
import { readFileSync } from 'node:fs';
import { basename, resolve } from 'node:path';
import { pathToFileURL } from 'node:url';
import type { Drawing } from '#content/art/Canvas';
import { effects } from '#content/art/effects/index';
import type { AtlasFile, AtlasFrame } from '#src/engine/assets/formats';
import { filesBelow, type Progress, write } from './output';
import { inParallel } from './parallel';
import { makeSheet } from './sheet';

type Pictures = Record<string, Drawing>;

const SOURCES = 'content/art/atlases';

/** Atlases that the login screens need, before the game's own index is read. */
const loginAtlases = ['loadingPre', 'loginPre'];

export async function makeAtlases(progress: Progress): Promise<void> {
  const names = filesBelow(SOURCES).map((file) => basename(file, '.ts'));
  await inParallel(
    'atlas',
    names.map((name) => [name]),
    progress,
  );
  const indexOf = (atlases: readonly string[]): string =>
    JSON.stringify(Object.fromEntries(atlases.map((name) => [`${pathOf(name)}.atlas`, picturesIn(name)])));
  write('public/fileconfig_login.json', indexOf(loginAtlases));
  write('public/fileconfig.json', indexOf(names.filter((name) => !loginAtlases.includes(name))));
}

export async function makeAtlas(name: string): Promise<void> {
  const path = resolve(SOURCES, `${name}.ts`);
  const source: { default: Pictures } = await import(pathToFileURL(path).href);
  await pack(pathOf(name), `uiRes/${name}/`, source.default);
}

/** Frame animations: an atlas each, its pictures in playing order. */
export const makeEffects = (progress: Progress): Promise<void> =>
  inParallel(
    'effect',
    Object.keys(effects).map((name) => [name]),
    progress,
  );

export const makeEffect = (name: string): Promise<void> =>
  pack(`AnimRes/uiAnimRes/ue/${name}`, `${name}/`, effects[name as keyof typeof effects](), true);

const pathOf = (name: string): string => `res/atlas/uiRes/${name}`;

function picturesIn(name: string): string[] {
  const { prefix, frames }: AtlasFile = JSON.parse(readFileSync(`public/${pathOf(name)}.atlas`, 'utf8'));
  return Object.keys(frames).map((picture) => prefix + picture);
}

async function pack(atlas: string, prefix: string, pictures: Pictures, palette = false): Promise<void> {
  const { image, places } = await makeSheet(Object.values(pictures), palette);
  const frames = Object.entries(pictures).map(([name, picture], i): [string, AtlasFrame] => {
    const { x, y } = places[i]!;
    return [`${name}.png`, [x, y, picture.width, picture.height]];
  });
  const file: AtlasFile = { prefix, frames: Object.fromEntries(frames) };
  write(`public/${atlas}.png`, image);
  write(`public/${atlas}.atlas`, JSON.stringify(file));
}
