import { randomOf } from '../art/random';

export const sampleRate = 22050;

/** How a tone begins and dies away, and of which overtones it is made. */
export interface Voice {
  /** Strength of the fundamental and its overtones. */
  overtones: readonly number[];
  attack: number;
  /** Seconds in which it falls to a third. */
  decay: number;
  /** Share by which a second, slightly higher tone beats against the first. */
  detune?: number;
  /** The pitch falls or rises by this factor over the tone's length. */
  slide?: number;
}

export interface Tone {
  at: number;
  length: number;
  /** Half tones above a' (440 Hz). */
  pitch: number;
  volume: number;
  voice: Voice;
}

/** A piece of sound. What lasts beyond its end goes on at its beginning, so that a loop has no seam. */
export class Track {
  private readonly samples: Float32Array;
  private readonly random = randomOf(5);

  constructor(
    seconds: number,
    private readonly loops = false,
  ) {
    this.samples = new Float32Array(Math.round(seconds * sampleRate));
  }

  tone({ at, length, pitch, volume, voice }: Tone): this {
    const { overtones, attack, decay, detune = 0, slide = 1 } = voice;
    const frequency = 440 * 2 ** (pitch / 12);
    const count = Math.round(length * sampleRate);
    const phases = overtones.map(() => 0);
    for (let i = 0; i < count; i++) {
      const time = i / sampleRate;
      const current = frequency * slide ** (i / count);
      let value = 0;
      for (let n = 0; n < overtones.length; n++) {
        phases[n]! += (2 * Math.PI * current * (n + 1)) / sampleRate;
        value += Math.sin(phases[n]!) * overtones[n]!;
        if (detune) value += Math.sin(phases[n]! * (1 + detune)) * overtones[n]! * 0.7;
      }
      const fade = Math.min(1, (count - i) / (0.02 * sampleRate));
      this.add(at, i, value * volume * Math.min(1, time / attack) * Math.exp(-time / decay) * fade);
    }
    return this;
  }

  /** A rush of air. `bright` from 0 (a thud) to 1 (a hiss). */
  noise(at: number, length: number, volume: number, bright: number, attack = 0.002): this {
    const count = Math.round(length * sampleRate);
    let [low, lower] = [0, 0];
    for (let i = 0; i < count; i++) {
      const white = this.random(-1, 1);
      low += (white - low) * (0.04 + bright * 0.9);
      lower += (low - lower) * 0.05 * (1 + bright * 3);
      const time = i / sampleRate;
      const shape = Math.min(1, time / attack) * Math.exp((-4.5 * time) / length);
      this.add(at, i, (low - lower * bright) * volume * shape);
    }
    return this;
  }

  drum(at: number, volume: number): this {
    const voice = { overtones: [1, 0.25], attack: 0.002, decay: 0.09, slide: 0.35 };
    return this.tone({ at, length: 0.3, pitch: -31, volume, voice }).noise(at, 0.03, volume * 0.3, 0.5);
  }

  /** Echoes from a large room. */
  echo(seconds: number, strength: number): this {
    const delay = Math.round(seconds * sampleRate);
    const { samples } = this;
    for (let pass = 0; pass < (this.loops ? 2 : 1); pass++) {
      const dry = Float32Array.from(samples);
      let soft = 0;
      for (let i = 0; i < samples.length; i++) {
        const from = i - delay;
        if (from < 0 && !this.loops) continue;
        soft += (samples[(from + samples.length) % samples.length]! - soft) * 0.45;
        samples[i] = dry[i]! + soft * strength * (pass ? 0.5 : 1);
      }
    }
    return this;
  }

  /** As a ".wav" file with one channel, its loudest moment at `peak`. */
  wav(peak = 0.8): Uint8Array {
    const loudest = this.samples.reduce((most, sample) => Math.max(most, Math.abs(sample)), 0.0001);
    const file = Buffer.alloc(44 + this.samples.length * 2);
    file.write('RIFF', 0);
    file.writeUInt32LE(file.length - 8, 4);
    file.write('WAVEfmt ', 8);
    file.writeUInt32LE(16, 16);
    file.writeUInt16LE(1, 20);
    file.writeUInt16LE(1, 22);
    file.writeUInt32LE(sampleRate, 24);
    file.writeUInt32LE(sampleRate * 2, 28);
    file.writeUInt16LE(2, 32);
    file.writeUInt16LE(16, 34);
    file.write('data', 36);
    file.writeUInt32LE(this.samples.length * 2, 40);
    for (const [i, sample] of this.samples.entries()) {
      file.writeInt16LE(Math.round((sample / loudest) * peak * 32767), 44 + i * 2);
    }
    return file;
  }

  private add(at: number, i: number, value: number): void {
    const index = Math.round(at * sampleRate) + i;
    if (this.loops) this.samples[index % this.samples.length]! += value;
    else if (index < this.samples.length) this.samples[index]! += value;
  }
}
