/** Sounds in the two folders that the game knows: for desktop browsers, and small ones for phones. */
import { effects } from '#content/sounds/effects';
import { music } from '#content/sounds/music';
import { encodeMp3 } from './mp3';
import type { Made, Progress } from './output';
import { inParallel, type Job } from './parallel';
import { keyOf } from './sources';
import { encodeWav } from './wav';

const sounds = { ...effects, ...music };
/** A phone hears no more, and a first visit waits for it. */
const KILOBITS = 112;

export async function makeSound(name: string): Promise<Made> {
  const sound = sounds[name]!();
  return { [`res/audio/Pc/${name}.mp3`]: encodeMp3(sound, KILOBITS), [`res/audio/App/${name}.wav`]: encodeWav(sound) };
}

export function makeSounds(progress: Progress): Promise<void> {
  const jobsOf = (kind: string, names: object): Job[] =>
    Object.keys(names).map((name) => [name, keyOf(`content/sounds/${kind}.ts`)]);
  // Music takes longest, so it begins first.
  return inParallel('sounds', [...jobsOf('music', music), ...jobsOf('effects', effects)], progress);
}
