/*
 * Turns a sound into a 16-bit PCM file by mixing its channels, filtering out high tones and
 * keeping every second sample. The filter is computed once, when the module loads.
 */
import type { Sound } from './mp3';

/** Half the width of the low-pass filter that is applied before halving the sample rate. */
const REACH = 24;

/**
 * A sinc function that cuts at a quarter of the sample rate, faded out towards both ends. The
 * centre, where the formula would divide by zero, is 0.5.
 */
const filter = Array.from({ length: 2 * REACH + 1 }, (_, i) => {
  const at = i - REACH;
  const window = 0.5 + 0.5 * Math.cos((Math.PI * at) / (REACH + 1));
  return window * (at ? Math.sin((Math.PI * at) / 2) / (Math.PI * at) : 0.5);
});

/** Encodes a small ".wav" file: mono, at half the sample rate. */
export function encodeWav({ sampleRate, channels, loops }: Sound): Uint8Array {
  const { length } = channels[0]!;
  const at = (i: number): number => {
    // In a loop, the filter reads past one end into the other, so index -1 is the last sample and
    // the seam stays smooth. Otherwise samples outside count as silence.
    const index = loops ? (i + length) % length : i;
    return channels.reduce((sum, samples) => sum + (samples[index] ?? 0), 0) / channels.length;
  };
  const count = length >> 1;
  const file = Buffer.alloc(44 + count * 2);
  file.write('RIFF', 0);
  file.writeUInt32LE(file.length - 8, 4);
  file.write('WAVEfmt ', 8);
  file.writeUInt32LE(16, 16);
  file.writeUInt16LE(1, 20);
  file.writeUInt16LE(1, 22);
  file.writeUInt32LE(sampleRate / 2, 24);
  // Bytes per second: half the sample rate times two bytes.
  file.writeUInt32LE(sampleRate, 28);
  file.writeUInt16LE(2, 32);
  file.writeUInt16LE(16, 34);
  file.write('data', 36);
  file.writeUInt32LE(count * 2, 40);
  for (let i = 0; i < count; i++) {
    const sample = filter.reduce((sum, share, n) => sum + share * at(i * 2 + n - REACH), 0);
    // Filtering can overshoot the range, and `writeInt16LE` throws on numbers that don't fit.
    file.writeInt16LE(Math.round(Math.max(-1, Math.min(1, sample)) * 32767), 44 + i * 2);
  }
  return file;
}
