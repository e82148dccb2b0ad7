/*
 * Encodes the same noise in mono and stereo, then reads the Info frame back to check its frame
 * count, trims and file size against the input and output.
 */
import { expect, test } from 'vitest';
import { encodeMp3 } from './mp3';

test.each([1, 2])('the header of an mp3 file with %i channels contains the number of samples', (count) => {
  const length = 30_000;
  const noise = Float32Array.from({ length }, (_, i) => Math.sin(i * i));
  const file = Buffer.from(encodeMp3({ sampleRate: 44_100, channels: Array(count).fill(noise), loops: true }, 128));
  const info = file.indexOf('Info');
  const frames = file.readUInt32BE(info + 8);
  // These three bytes hold two 12-bit numbers: the samples to trim at the start, then those at the
  // end.
  const ends = file.readUIntBE(info + 37, 3);
  expect(frames * 1152 - (ends >> 12) - (ends & 4095)).toBe(length);
  expect(file.readUInt32BE(info + 12)).toBe(file.length);
  // The first frame is as long as its header says: the next one begins there.
  const next = Math.floor((144 * 128_000) / 44_100) + ((file[2]! >> 1) & 1);
  expect(file.subarray(next, next + 2)).toEqual(file.subarray(0, 2));
});
