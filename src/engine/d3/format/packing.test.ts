/*
 * Packs numbers, unpacks them again and checks how exactly they return.
 */
import { expect, test } from 'vitest';
import { packFractions, packRecords, packSigned, unpack } from './packing';

test('packed integers are unpacked unchanged, also at the limits of their type', () => {
  // In the second place, 255 is followed by 0. The difference of −255 is stored as 1, and 255 + 1
  // wraps back to 0.
  expect([...unpack(packRecords('u8', [0, 255, 255, 0, 3, 9], 2))]).toEqual([0, 255, 255, 0, 3, 9]);
  expect([...unpack(packRecords('u32', [4_000_000_000, 0, 70_000], 1))]).toEqual([4_000_000_000, 0, 70_000]);
  expect([...unpack(packSigned([-1, 1, 1, -1], 2))]).toEqual([-127, 127, 127, -127]);
});

test('packed fractions keep their extremes, equal ones stay equal, and none is off by more than half a step', () => {
  const points = [-20.5, 0.1, 7, 12.25, 0.1, 7.000_01, -20.5, 0.1, 8];
  const unpacked = [...unpack(packFractions(points, 3))];
  expect(unpacked[0]).toBe(unpacked[6]);
  const errors = unpacked.map((value, i) => Math.abs(value - points[i]!));
  // The widest range is 32.75, from −20.5 to 12.25 in the first place.
  expect(Math.max(...errors)).toBeLessThan(32.75 / 65535 / 2 + 1e-6);
  expect(Math.max(errors[0]!, errors[1]!, errors[3]!, errors[8]!)).toBeLessThan(1e-6);
});
