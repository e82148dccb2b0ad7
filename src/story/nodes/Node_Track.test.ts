/*
 * Checks how Node_Track.curveTrack reads one axis of a curve over a series of frames, including
 * steps, single keys and keys that share a time.
 */
import { expect, test } from 'vitest';
import type { CurveKey } from '../graph';
import { type Channel, Node_Track } from './Node_Track';

const key = (time: number, value: number, inTangent = 0, outTangent = 0): CurveKey => ({
  time,
  value,
  inTangent,
  outTangent,
});
/**
 * Halfway, at 1003 ms, the mean of the values is 17.579576, and the slopes add (-10.109545 +
 * 4.941437) / 8 = -0.646014, which gives 16.933562.
 */
const falling = [key(0, 22.634348, 0, -5.03965330123901), key(2.006, 12.524803, -2.46332836151123)];

// Each row holds a name, the keys with times in seconds, the elapsed milliseconds per frame and
// the expected values.
test.each([
  ['interpolates between two keys', [key(0, 0.1), key(0.1, 1)], [50, 100, 300], [0.55, 1, 1]],
  ['follows its slopes', falling, [1003], [16.933562]],
  ['keeps the value of a single key at any time', [key(5, 0.5)], [0], [0.5]],
  ['has no value before its first key', [key(1, 3), key(2, 4)], [500, 1000], [undefined, 3]],
  ['jumps at an infinite slope', [key(0, 1, 0, Infinity), key(1, 2)], [900], [1]],
  ['goes on after a jump', [key(0, 1, 0, Infinity), key(1, 2), key(2, 4)], [900, 1000, 1500], [1, 2, 3]],
  ['passes at most one key a frame', [key(0, 0), key(1, 1), key(2, 2), key(3, 3)], [2500, 2500, 2500], [1, 2, 2.5]],
  ['skips keys with the same time', [key(0, 1), key(0, 2), key(1, 2)], [0, 1], [2, 2]],
])('a curve %s', (_, keys, times, values) => {
  // One channel serves all frames of a row, because its index remembers the last key passed.
  const channel: Channel = { x: keys, y: [], z: [], index: { x: 0, y: 0, z: 0 } };
  const seen = times.map((elapsed) => {
    const vector: { x?: number } = {};
    Node_Track.curveTrack(elapsed, channel, vector, 'x');
    return vector.x === undefined ? undefined : Math.round(vector.x * 1e6) / 1e6;
  });
  expect(seen).toEqual(values);
});
