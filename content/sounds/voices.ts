import { randomOf } from '#content/art/random';
import { type Side, type Source, sampleRate } from './Mix';

/** An instrument: the sound of one note, held for some seconds. */
export type Voice = (frequency: number, held: number, side: Side) => Source;

interface Envelope {
  /** Attack time in seconds. */
  attack: number;
  /** Decay time in seconds, after which about a third of the distance to `sustain` remains. */
  decay?: number;
  sustain?: number;
  /** Release time in seconds. */
  release: number;
}

const TURN = 2 * Math.PI;
/** Slowly changing values are recomputed every this many samples. */
const SLOW = 32;

function levelOf({ attack, decay = 1, sustain = 1, release }: Envelope, time: number, held: number): number {
  const level = time < attack ? time / attack : sustain + (1 - sustain) * Math.exp((attack - time) / decay);
  if (time <= held) return level;
  const rest = Math.max(0, 1 - (time - held) / release);
  return level * rest * rest;
}

/** A sawtooth oscillator, smoothed at its edge to avoid aliasing. */
function saw(start: number): (frequency: number) => number {
  let phase = start;
  return (frequency) => {
    const step = frequency / sampleRate;
    phase += step;
    if (phase >= 1) phase -= 1;
    const value = 2 * phase - 1;
    if (phase < step) return value + (1 - phase / step) ** 2;
    if (phase > 1 - step) return value - (1 + (phase - 1) / step) ** 2;
    return value;
  };
}

/** A low-pass filter. `stress` is its resonance. */
export function lowPass(stress = 0.2): (value: number, cutoff: number) => number {
  let band = 0;
  let low = 0;
  let tuned = 0;
  let g = 0;
  let share = 0;
  const damping = 2 - 1.8 * stress;
  return (value, cutoff) => {
    if (cutoff !== tuned) {
      tuned = cutoff;
      g = Math.tan((Math.PI * Math.min(cutoff, 14000)) / sampleRate);
      share = 1 / (1 + g * (g + damping));
    }
    const high = (value - (damping + g) * band - low) * share;
    const middle = g * high + band;
    band = g * high + middle;
    const passed = g * middle + low;
    low = g * middle + passed;
    return passed;
  };
}

interface Strings extends Envelope {
  /** Filter cutoff at the start of a note and later. */
  bright: readonly [number, number];
  /** Seconds that the cutoff takes to move between the two. */
  turn?: number;
  /** Detuning between the oscillators, as a fraction of the frequency. */
  spread: number;
  vibrato?: number;
}

/** Sawtooth waves through a filter: from soft pads to brass. */
const bowed =
  ({ bright, turn = 0.3, spread, vibrato = 0, ...envelope }: Strings): Voice =>
  (frequency, held, side) => {
    const [first, second, third] = [0, 1, 2].map((n) => saw((n * 0.37 + side * 0.21 + frequency * 0.013) % 1));
    const apart = side ? spread : -spread;
    const filter = lowPass();
    let clock = 0;
    let pitch = frequency;
    let cutoff = 0;
    return {
      seconds: held + envelope.release,
      next(time) {
        if (clock++ % SLOW === 0) {
          pitch = frequency * (1 + vibrato * Math.min(1, time / 0.5) * Math.sin(TURN * 5.3 * time));
          cutoff = bright[1] + (bright[0] - bright[1]) * Math.exp(-time / turn);
        }
        const value = first!(pitch * (1 - apart)) + second!(pitch * (1 + apart * 0.15)) + third!(pitch * (1 + apart));
        return filter(value / 2, cutoff) * levelOf(envelope, time, held);
      },
    };
  };

interface Struck extends Envelope {
  /** Modulator frequency as a multiple of the carrier's. `bend` is the modulation depth. */
  ratio: number;
  bend: number;
  /** Seconds until the modulation has fallen to a third. */
  soften: number;
  /** Amount of a short, bright transient at the start. */
  stroke?: number;
}

/** Two-operator FM synthesis, for electric pianos and bells. */
const struck =
  ({ ratio, bend, soften, stroke = 0, ...envelope }: Struck): Voice =>
  (frequency, held, side) => {
    const pitch = frequency * (side ? 1.0007 : 0.9993);
    // High notes have fewer overtones.
    const depth = bend * Math.min(1, 500 / frequency + 0.25);
    return {
      seconds: held + envelope.release,
      next(time) {
        const bending = Math.sin(TURN * pitch * ratio * time) * depth * Math.exp(-time / soften);
        const click = stroke && Math.sin(TURN * pitch * 7.1 * time) * stroke * Math.exp(-time / 0.03);
        return (Math.sin(TURN * pitch * time + bending) + click) * levelOf(envelope, time, held);
      },
    };
  };

/** A plucked string: a noise burst in a damped delay loop. */
const plucked =
  (bright: number, ring: number): Voice =>
  (frequency, held, side) => {
    const random = randomOf(Math.round(frequency * 10) + side);
    const period = sampleRate / frequency - 0.5;
    const string = Float32Array.from({ length: Math.floor(period) + 2 }, () => random(-1, 1));
    const filter = lowPass(0);
    for (let i = 0; i < string.length; i++) string[i] = filter(string[i]!, bright) * 1.6;
    const loss = 0.001 ** (1 / (frequency * ring));
    let [at, before] = [0, 0];
    return {
      seconds: held + 0.4,
      next(time) {
        // The period is not a whole number of samples, so it is interpolated.
        const whole = Math.floor(period);
        const share = period - whole;
        const { length } = string;
        const [near, far] = [string[(at - whole + length) % length]!, string[(at - whole - 1 + 2 * length) % length]!];
        const value = near + (far - near) * share;
        string[at] = ((value + before) / 2) * loss;
        before = value;
        at = (at + 1) % length;
        return value * levelOf({ attack: 0.001, release: 0.4 }, time, held);
      },
    };
  };

/** A flute with breath noise. */
const blown: Voice = (frequency, held, side) => {
  const random = randomOf(Math.round(frequency) + side);
  const breath = lowPass(0.9);
  return {
    seconds: held + 0.35,
    next(time) {
      const sway = 0.006 * Math.min(1, time) * Math.sin(TURN * 4.6 * time);
      const turn = TURN * frequency * time + (sway * frequency) / 4.6;
      const tone = Math.sin(turn) + 0.28 * Math.sin(2 * turn) + 0.1 * Math.sin(3 * turn);
      const air = breath(random(-1, 1), frequency * 2) * (0.1 + 0.5 * Math.exp(-time / 0.06));
      return (tone + air) * 0.7 * levelOf({ attack: 0.07, release: 0.35 }, time, held);
    },
  };
};

export const pad = bowed({ bright: [400, 1700], turn: 1.5, spread: 0.004, attack: 0.7, release: 1.6 });
export const strings = bowed({ bright: [900, 3200], spread: 0.003, vibrato: 0.003, attack: 0.18, release: 0.7 });
export const brass = bowed({ bright: [500, 3000], turn: 0.08, spread: 0.002, attack: 0.03, release: 0.3 });
export const lead = bowed({
  bright: [4500, 2400],
  spread: 0.0025,
  vibrato: 0.004,
  attack: 0.03,
  decay: 0.5,
  sustain: 0.7,
  release: 0.4,
});
export const bass = bowed({
  bright: [1100, 260],
  turn: 0.12,
  spread: 0.001,
  attack: 0.004,
  decay: 0.5,
  sustain: 0.6,
  release: 0.08,
});
export const keys = struck({
  ratio: 1,
  bend: 1.5,
  soften: 0.5,
  stroke: 0.12,
  attack: 0.002,
  decay: 0.9,
  sustain: 0,
  release: 0.3,
});
export const bell = struck({
  ratio: 3.51,
  bend: 1.3,
  soften: 0.5,
  attack: 0.001,
  decay: 0.7,
  sustain: 0,
  release: 0.8,
});
/** A blade or an anvil. */
export const metal = struck({
  ratio: 2.76,
  bend: 2,
  soften: 0.2,
  stroke: 0.25,
  attack: 0.0005,
  decay: 0.22,
  sustain: 0,
  release: 0.4,
});
export const harp = plucked(5000, 1.6);
export const guitar = plucked(2200, 1);
export const pipe = blown;
