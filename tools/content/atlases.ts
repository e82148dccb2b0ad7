/** Packs the images of each atlas source into one texture, and writes the index files that list each atlas's images. */
import { readFileSync } from 'node:fs';
import { basename } from 'node:path';
import type { Drawing } from '#content/art/Canvas';
import type { AtlasFile } from '#src/engine/assets/formats';
import { filesBelow, type Made, type Progress, write } from './output';
import { inParallel } from './parallel';
import { atlasOf } from './sheet';
import { keyOfDrawings } from './shots';

type Pictures = Record<string, Drawing>;

const SOURCES = 'content/art/atlases';

/** The folder in the paths of an atlas's pictures, where it isn't the atlas's name. */
const folders: Record<string, string> = { heroHeads: 'headicon' };

/** Atlases that the login screens need, before the game's own index is read. */
const loginAtlases = ['loadingPre', 'loginPre'];

export async function makeAtlases(progress: Progress): Promise<void> {
  const names = filesBelow(SOURCES).map((file) => basename(file, '.ts'));
  await inParallel(
    'atlases',
    names.map((name) => [name, keyOfDrawings(`${SOURCES}/${name}.ts`)]),
    progress,
  );
  const indexOf = (atlases: readonly string[]): string =>
    JSON.stringify(Object.fromEntries(atlases.map((name) => [`${pathOf(name)}.atlas`, picturesIn(name)])));
  write('public/fileconfig_login.json', indexOf(loginAtlases));
  write('public/fileconfig.json', indexOf(names.filter((name) => !loginAtlases.includes(name))));
}

export async function makeAtlas(name: string): Promise<Made> {
  const source: { default: Pictures } = await import(`../../content/art/atlases/${name}.ts`);
  return atlasOf(pathOf(name), `uiRes/${folders[name] ?? name}/`, source.default);
}

const pathOf = (name: string): string => `res/atlas/uiRes/${name}`;

function picturesIn(name: string): string[] {
  const { prefix, frames }: AtlasFile = JSON.parse(readFileSync(`public/${pathOf(name)}.atlas`, 'utf8'));
  return Object.keys(frames).map((picture) => prefix + picture);
}
