/*
 * Builds percussion sample by sample from sine waves and filtered noise. Calling a drum with a
 * side creates a source: its length in seconds and a `next` that gives the sample at a time. That
 * call also creates the filters and random generators `next` advances, so a source must be stepped
 * in rising time, once per sample, and each playback needs a fresh one. The named drums are
 * settings for these builders, layered where one is not enough.
 */
import { randomOf } from '#content/art/random';
import type { Side, Source } from './Mix';
import { lowPass } from './voices';

export type Drum = (side: Side) => Source;

const TURN = 2 * Math.PI;

interface Skin {
  /** Pitch when struck. It falls to `to` within `fall` seconds. */
  from: number;
  to: number;
  fall: number;
  ring: number;
  /** Amount of attack noise. */
  slap?: number;
}

/** A drum with a membrane. */
const skin =
  ({ from, to, fall, ring, slap = 0 }: Skin): Drum =>
  (side) => {
    const random = randomOf(from + side);
    const filter = lowPass(0.1);
    // After five ring times the sine has faded to e^-5, under 1 %, so the cut at the end is barely
    // audible.
    return {
      seconds: ring * 5,
      next(time) {
        // Integrates the falling pitch, so that the phase never jumps. For `kick` the pitch starts
        // at 170 Hz and is 48 + 122 / e, about 93 Hz, after 0.028 s.
        const turns = to * time + (from - to) * fall * (1 - Math.exp(-time / fall));
        // Without slap this is 0, and neither the random generator nor the filter runs.
        const stroke = slap && filter(random(-1, 1), 3500) * slap * Math.exp(-time / 0.012);
        return Math.sin(TURN * turns) * Math.exp(-time / ring) * Math.min(1, time / 0.001) + stroke;
      },
    };
  };

interface Hiss {
  /** Lower cutoff frequency. `below` is the upper one. */
  above: number;
  below: number;
  ring: number;
  attack?: number;
}

/** A burst of filtered noise. */
export const hiss =
  ({ above, below, ring, attack = 0.001 }: Hiss): Drum =>
  (side) => {
    const random = randomOf(above + side * 7);
    const [upper, lower] = [lowPass(0), lowPass(0)];
    return {
      seconds: attack + ring * 5,
      next(time) {
        const noise = upper(random(-1, 1), below);
        // Both branches give 1 at `attack`, so the level has no step there. For `shaker`, 0.01 s
        // into its 0.02 s attack, it is 0.25.
        const level = time < attack ? (time / attack) ** 2 : Math.exp((attack - time) / ring);
        // Subtracting what lies below `above` from noise already cut at `below` leaves the band
        // between them.
        return (noise - lower(noise, above)) * level;
      },
    };
  };

/** Layers several drums, each with a volume. */
export const together =
  (...parts: readonly (readonly [Drum, number])[]): Drum =>
  (side) => {
    const sources = parts.map(([drum, volume]) => ({ volume, ...drum(side) }));
    return {
      seconds: Math.max(...sources.map(({ seconds }) => seconds)),
      // `next` is taken off its source and called alone, so a drum's `next` must not rely on
      // `this`. A part that has ended is skipped.
      next: (time) =>
        sources.reduce((sum, { seconds, next, volume }) => (time < seconds ? sum + next(time) * volume : sum), 0),
    };
  };

export const kick = skin({ from: 170, to: 48, fall: 0.028, ring: 0.16, slap: 0.5 });
export const tom = skin({ from: 150, to: 92, fall: 0.05, ring: 0.16, slap: 0.25 });
export const taiko = skin({ from: 110, to: 58, fall: 0.06, ring: 0.34, slap: 0.9 });
/**
 * The skin ends after 0.3 s and the hiss after 0.351 s, so the last 0.05 s are noise alone.
 */
export const snare = together(
  [skin({ from: 260, to: 185, fall: 0.02, ring: 0.06 }), 0.6],
  [hiss({ above: 900, below: 9000, ring: 0.07 }), 0.9],
);
export const rim = together(
  [skin({ from: 900, to: 820, fall: 0.01, ring: 0.014 }), 0.5],
  [hiss({ above: 2000, below: 7000, ring: 0.01 }), 0.6],
);
export const hat = hiss({ above: 6500, below: 12000, ring: 0.022 });
export const openHat = hiss({ above: 6000, below: 12000, ring: 0.12 });
export const shaker = hiss({ above: 4500, below: 10000, ring: 0.03, attack: 0.02 });
export const crash = hiss({ above: 3500, below: 12000, ring: 0.7 });
