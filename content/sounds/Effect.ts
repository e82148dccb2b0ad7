import { type Drum, hiss } from './drums';
import { Mix } from './Mix';
import { frequencyOf } from './Song';
import type { Voice } from './voices';

/** Timing in seconds: start, gap between notes and how long each is held. */
interface Pace {
  at?: number;
  gap?: number;
  held: number;
}

/** A short sound effect made of notes and drum hits. */
export class Effect extends Mix {
  /** Plays the notes in sequence, or as a chord if `gap` is 0. */
  notes(voice: Voice, volume: number, names: string, { at = 0, gap = 0, held }: Pace): this {
    names.split(' ').forEach((name, i) => {
      this.add(at + i * gap, volume, (side) => voice(frequencyOf(name), held, side));
    });
    return this;
  }

  hits(drum: Drum, volume: number, ...times: readonly number[]): this {
    for (const at of times) this.add(at, volume, drum);
    return this;
  }
}

/** A rush of air between two frequencies. */
export const whoosh = (above: number, below: number, attack: number, ring: number): Drum =>
  hiss({ above, below, ring, attack });
