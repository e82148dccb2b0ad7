/** Builds the sounds in the game's two folders: one for desktop browsers, and one with small files for phones. */
import { effects } from '#content/sounds/effects';
import { music } from '#content/sounds/music';
import { encodeMp3, type Sound } from './mp3';
import type { Made, Progress } from './output';
import { inParallel, type Job } from './parallel';
import { keyOf } from './sources';
import { encodeWav } from './wav';

const sounds = { ...effects, ...music };
/** The lowest bit rates at which the encoder keeps the sample rate, which gapless loops rely on. */
const KILOBITS = { mono: 64, stereo: 112 };
/** Every first visit downloads this piece, so it is mono. */
const LOGIN_MUSIC = 'music_loading';

function toMono({ sampleRate, channels: [left, right], loops }: Sound): Sound {
  return { sampleRate, channels: [left!.map((sample, i) => (sample + right![i]!) / 2)], loops };
}

export async function makeSound(name: string): Promise<Made> {
  const sound = sounds[name]!();
  const mp3 = name === LOGIN_MUSIC ? encodeMp3(toMono(sound), KILOBITS.mono) : encodeMp3(sound, KILOBITS.stereo);
  return { [`res/audio/Pc/${name}.mp3`]: mp3, [`res/audio/App/${name}.wav`]: encodeWav(sound) };
}

export function makeSounds(progress: Progress): Promise<void> {
  const jobsOf = (kind: string, names: object): Job[] =>
    Object.keys(names).map((name) => [name, keyOf(`content/sounds/${kind}.ts`)]);
  // Music takes longest, so it begins first.
  return inParallel('sounds', [...jobsOf('music', music), ...jobsOf('effects', effects)], progress);
}
