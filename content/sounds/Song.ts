import { memoize } from 'es-toolkit';
import { randomOf } from '#content/art/random';
import type { Drum } from './drums';
import { Mix, recorded } from './Mix';
import type { Voice } from './voices';

const scale = { c: 0, d: 2, e: 4, f: 5, g: 7, a: 9, b: 11 };

/** Returns a note's frequency in Hz: "a4" is 440, "c#5" is a sharp and "bb3" a flat. */
export function frequencyOf(name: string): number {
  const [, letter = 'a', sign = '', octave = '4'] = /^([a-g])([#b]?)(\d)$/.exec(name) ?? [];
  const step = scale[letter as keyof typeof scale] + (sign === '#' ? 1 : sign === 'b' ? -1 : 0);
  return 440 * 2 ** ((step - 9) / 12 + Number(octave) - 4);
}

/** A range of bars, from `from` up to but not including `to`. */
type Bars = readonly [from: number, to: number];

const words = (text: string): string[] => text.trim().split(/\s+/);

/** A looping piece of music, with one chord and four beats per bar. */
export class Song {
  private readonly beat: number;
  private readonly bars: readonly (readonly string[])[];
  /** The bus that gets echo and long reverb. `near` stays almost dry. */
  private readonly far: Mix;
  private readonly near: Mix;
  private readonly random = randomOf(11);
  /** Plays each note of a voice once, since a song repeats most of them. */
  private readonly notesOf = memoize((voice: Voice) =>
    memoize(
      ([frequency, held]: readonly [frequency: number, held: number]) =>
        recorded((side) => voice(frequency, held, side)),
      { getCacheKey: String },
    ),
  );

  /** A chord is written from its bass up, "a2 c4 e4 g4", with "|" between two bars. */
  constructor(beatsPerMinute: number, chords: string) {
    this.beat = 60 / beatsPerMinute;
    this.bars = chords.split('|').map(words);
    const seconds = this.bars.length * this.beat * 4;
    this.far = new Mix(seconds, true);
    this.near = new Mix(seconds, true);
  }

  /** Holds each chord for its bar. */
  chords(voice: Voice, volume: number, bars?: Bars): this {
    return this.each(bars, (start, [, ...notes]) => {
      notes.forEach((note, i) => {
        this.play(this.far, voice, start, note, this.beat * 4, volume, (i / (notes.length - 1 || 1) - 0.5) * 0.8);
      });
    });
  }

  /** Plays the chord's lowest note at each "x" of the pattern, and an octave higher at each "o". */
  bass(voice: Voice, volume: number, pattern: string, bars?: Bars): this {
    const step = (this.beat * 4) / pattern.length;
    return this.each(bars, (start, [root = 'a2']) => {
      for (const { 0: kind, index } of pattern.matchAll(/[xo]/g)) {
        const rest = pattern.slice(index + 1).search(/[xo]/);
        const held = (rest < 0 ? pattern.length - index : rest + 1) * step * 0.9;
        this.play(this.near, voice, start + index * step, root, held, volume, 0, kind === 'o' ? 2 : 1);
      }
    });
  }

  /** Plays an arpeggio: 0 is the lowest note above the bass, and "." is a rest. */
  figure(voice: Voice, volume: number, pattern: string, bars?: Bars): this {
    const steps = words(pattern);
    const step = (this.beat * 4) / steps.length;
    return this.each(bars, (start, [, ...notes]) => {
      steps.forEach((text, i) => {
        if (text === '.') return;
        const number = Number(text);
        const octaves = Math.floor(number / notes.length);
        const level = volume * (i % 4 ? 0.75 : 1) * this.random(0.88, 1.08);
        const pan = Math.sin(i * 1.9) * 0.45;
        const at = start + i * step;
        this.play(this.far, voice, at, notes[number % notes.length]!, step * 1.6, level, pan, 2 ** octaves);
      });
    });
  }

  /** Plays a melody starting at `bar`. Notes carry their length in eighths, as in "e5:3 d5:1", and "-" is a rest. */
  tune(voice: Voice, volume: number, bar: number, notes: string): this {
    let at = bar * this.beat * 4;
    for (const note of words(notes.replaceAll('|', ' '))) {
      const [name = '-', eighths = '1'] = note.split(':');
      const held = (Number(eighths) * this.beat) / 2;
      if (name !== '-') this.play(this.far, voice, at, name, held * 0.95, volume);
      at += held;
    }
    return this;
  }

  /** Plays a hit at each "x" of the pattern, and a softer one at each "o". */
  drum(drum: Drum, volume: number, pattern: string, bars?: Bars, pan = 0): this {
    const step = (this.beat * 4) / pattern.length;
    const hit = recorded(drum);
    return this.each(bars, (start) => {
      for (const { 0: kind, index } of pattern.matchAll(/[xo]/g)) {
        const level = volume * (kind === 'x' ? 1 : 0.45) * this.random(0.9, 1.05);
        this.near.add(start + index * step, level, hit, pan);
      }
    });
  }

  /** Mixes down and masters the song. The echo is delayed by three eighths. */
  finish(loudness: number, room: number): Mix {
    this.far.echo(this.beat * 1.5, 0.28).room(room, 0.5);
    return this.near.room(0.5, 0.12).join(this.far).master(loudness);
  }

  private each(bars: Bars | undefined, play: (start: number, chord: readonly string[]) => void): this {
    const [from, to] = bars ?? [0, this.bars.length];
    for (let bar = from; bar < to; bar++) play(bar * this.beat * 4, this.bars[bar]!);
    return this;
  }

  private play(
    mix: Mix,
    voice: Voice,
    at: number,
    note: string,
    held: number,
    volume: number,
    pan = 0,
    factor = 1,
  ): void {
    mix.add(at, volume, this.notesOf(voice)([frequencyOf(note) * factor, held]), pan);
  }
}
