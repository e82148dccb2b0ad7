/** Sounds in the two folders that the game knows: for desktop browsers, and small ones for phones. */
import { existsSync, readFileSync } from 'node:fs';
import { effects } from '#content/sounds/effects';
import { music } from '#content/sounds/music';
import { encodeMp3 } from './mp3';
import { filesBelow, hashOf, keptFile, type Progress, write } from './output';
import { inParallel } from './parallel';
import { encodeWav } from './wav';

const sounds = { ...effects, ...music };
const sources = ['content/sounds', 'content/art/random.ts', 'tools/content/mp3.ts', 'tools/content/wav.ts'];
/** A phone hears no more, and a first visit waits for it. */
const KILOBITS = 112;

const files = [
  { kept: 'mp3', folder: 'Pc' },
  { kept: 'wav', folder: 'App' },
];
const fileOf = (name: string, key: string, kind: string): string => keptFile(`${key}-${name}.${kind}`);

/** Makes one sound into the cache. */
export async function makeSound(name: string, key: string): Promise<void> {
  const sound = sounds[name]!();
  write(fileOf(name, key, 'mp3'), encodeMp3(sound, KILOBITS));
  write(fileOf(name, key, 'wav'), encodeWav(sound));
}

export async function makeSounds(progress: Progress): Promise<void> {
  const paths = sources.flatMap((path) =>
    path.endsWith('.ts') ? [path] : filesBelow(path).map((file) => `${path}/${file}`),
  );
  const key = hashOf(`${KILOBITS}`, ...paths.map((path) => readFileSync(path)));
  // Music takes longest, so it begins first.
  const names = Object.keys(sounds).reverse();
  const missing = names.filter((name) => files.some(({ kept }) => !existsSync(fileOf(name, key, kept))));
  await inParallel(
    'sound',
    missing.map((name) => [name, key] as const),
    progress,
  );
  for (const name of names) {
    for (const { kept, folder } of files) {
      write(`public/res/audio/${folder}/${name}.${kept}`, readFileSync(fileOf(name, key, kept)));
    }
  }
}
