import { Room } from './Room';

export const sampleRate = 44100;

/** The left or right channel. Voices differ slightly between them for stereo width. */
export type Side = 0 | 1;
const sides = [0, 1] as const;
/** Amount of treble boost. */
const AIR = 1.1;

/** A sound generator. Each call of `next` returns the next sample. */
export interface Source {
  readonly seconds: number;
  next(time: number): number;
}

/** Plays a source once, and returns a source that repeats the recording. */
export function recorded(source: (side: Side) => Source): (side: Side) => Source {
  const takes = sides.map((side) => {
    const { seconds, next } = source(side);
    const samples = new Float64Array(Math.round(seconds * sampleRate));
    for (let i = 0; i < samples.length; i++) samples[i] = next(i / sampleRate);
    return { seconds, samples };
  });
  return (side) => {
    const { seconds, samples } = takes[side]!;
    let at = 0;
    return { seconds, next: () => samples[at++]! };
  };
}

/** A stereo sample buffer. In a loop, sound past the end wraps to the start, so that the loop is seamless. */
export class Mix {
  readonly sampleRate = sampleRate;
  readonly channels: readonly [Float32Array, Float32Array];

  constructor(
    readonly seconds: number,
    readonly loops = false,
  ) {
    const length = Math.round(seconds * sampleRate);
    this.channels = [new Float32Array(length), new Float32Array(length)];
  }

  get length(): number {
    return this.channels[0].length;
  }

  /** Adds a source at a time in seconds. `pan` runs from −1 (left) to 1 (right). */
  add(at: number, volume: number, source: (side: Side) => Source, pan = 0): this {
    const start = Math.round(at * sampleRate);
    for (const side of sides) {
      const samples = this.channels[side];
      const { length } = samples;
      const level = volume * Math.min(1, side ? 1 + pan : 1 - pan);
      const { seconds, next } = source(side);
      const count = Math.round(seconds * sampleRate);
      for (let i = 0; i < count; i++) {
        const index = start + i;
        if (index >= length && !this.loops) break;
        samples[index % length]! += next(i / sampleRate) * level;
      }
    }
    return this;
  }

  /** Adds another mix of the same length. */
  join(other: Mix, volume = 1): this {
    for (const side of sides) {
      const samples = this.channels[side];
      other.channels[side].forEach((sample, i) => {
        samples[i]! += sample * volume;
      });
    }
    return this;
  }

  /** Adds a ping-pong delay whose repeats lose treble. */
  echo(seconds: number, strength: number): this {
    const delay = Math.round(seconds * sampleRate);
    const lines = sides.map(() => new Float32Array(delay));
    const dull = [0, 0];
    return this.process((left, right, i) => {
      const at = i % delay;
      const [fromLeft, fromRight] = [lines[0]![at]!, lines[1]![at]!];
      dull[0]! += (fromRight - dull[0]!) * 0.4;
      dull[1]! += (fromLeft - dull[1]!) * 0.4;
      lines[0]![at] = (left + right) * 0.5 * strength + dull[0]! * strength;
      lines[1]![at] = dull[1]! * strength;
      return [left + fromLeft, right + fromRight];
    });
  }

  /** Adds reverb with a decay time in seconds and a wet level. */
  room(seconds: number, strength: number): this {
    const room = new Room(seconds, sampleRate);
    return this.process((left, right) => {
      const [wetLeft, wetRight] = room.next(left, right);
      return [left + wetLeft * strength, right + wetRight * strength];
    });
  }

  /** Masters the mix: removes rumble, normalises to `loudness` (RMS of the non-silent parts) and limits peaks. */
  master(loudness: number, peak = 0.9): this {
    this.clear();
    const gain = loudness / this.loudness();
    const end = this.loops ? Number.POSITIVE_INFINITY : this.length;
    const fade = 0.05 * sampleRate;
    this.process((left, right, i) => {
      const level = gain * Math.min(1, (end - i) / fade);
      return [left * level, right * level];
    }, 1);
    return this.limit(peak);
  }

  /** Returns the loudness of the non-silent parts. */
  loudness(): number {
    const [left, right] = this.channels;
    const block = Math.round(sampleRate * 0.1);
    const powers: number[] = [];
    for (let from = 0; from < left.length; from += block) {
      let sum = 0;
      const to = Math.min(left.length, from + block);
      for (let i = from; i < to; i++) sum += (left[i]! ** 2 + right[i]! ** 2) / 2;
      powers.push(sum / (to - from));
    }
    const loudest = Math.max(...powers);
    const heard = powers.filter((power) => power > loudest / 100);
    return Math.sqrt(heard.reduce((sum, power) => sum + power, 0) / (heard.length || 1)) || 1;
  }

  /** Filters out subsonic rumble and boosts the treble. */
  private clear(): void {
    const shareOf = (frequency: number): number => 1 - Math.exp((-2 * Math.PI * frequency) / sampleRate);
    const [rumble, warm] = [shareOf(28), shareOf(2400)];
    const [deep, low] = [new Float64Array(2), new Float64Array(2)];
    const clean = (sample: number, side: Side): number => {
      deep[side]! += (sample - deep[side]!) * rumble;
      low[side]! += (sample - low[side]!) * warm;
      return sample - deep[side]! + (sample - low[side]!) * AIR;
    };
    this.process((left, right) => [clean(left, 0), clean(right, 1)]);
  }

  /** A look-ahead limiter: lowers the gain smoothly before each peak and restores it afterwards. */
  private limit(peak: number): this {
    const [left, right] = this.channels;
    const { length } = left;
    const gains = left.map((sample, i) => Math.min(1, peak / Math.max(Math.abs(sample), Math.abs(right[i]!), 1e-6)));
    const rounds = this.loops ? 2 : 1;
    for (let i = length * rounds - 2; i >= 0; i--) {
      gains[i % length] = Math.min(gains[i % length]!, gains[(i + 1) % length]! * 1.002);
    }
    for (let i = 1; i < length * rounds; i++) {
      gains[i % length] = Math.min(gains[i % length]!, gains[(i - 1) % length]! * 1.0001);
    }
    return this.process((l, r, i) => [l * gains[i]!, r * gains[i]!], 1);
  }

  /** Runs `step` over all samples. Loops get two passes, so that the start includes the tail of the end. */
  private process(
    step: (left: number, right: number, i: number) => readonly [number, number],
    rounds = this.loops ? 2 : 1,
  ): this {
    const [left, right] = this.channels;
    for (let round = 1; round <= rounds; round++) {
      for (let i = 0; i < left.length; i++) {
        const result = step(left[i]!, right[i]!, i + (round - 1) * left.length);
        if (round === rounds) [left[i], right[i]] = result;
      }
    }
    return this;
  }
}
