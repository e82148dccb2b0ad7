/*
 * Runs `spreadNames` on fixed layouts for about a second of frames and compares the final lifts in
 * input order.
 */
import { expect, test } from 'vitest';
import { type Named, spreadNames } from './spreadNames';

const nameAt = (x: number, y: number, width = 100): Named => ({
  nameArea: { left: x - width / 2, right: x + width / 2, top: y - 28, bottom: y },
  lift: 0,
});

const titled = (x: number, y: number): Named => ({
  ...nameAt(x, y),
  titleArea: { left: x - 110, right: x + 110, top: y - 80, bottom: y - 30 },
});

test.each([
  ['two names without overlap', [nameAt(100, 500), nameAt(300, 500)], [0, 0]],
  ['a name over a nearer one', [nameAt(100, 490), nameAt(150, 500)], [22, 0]],
  ['three names in one place', [nameAt(100, 500), nameAt(100, 500), nameAt(100, 500)], [0, 32, 64]],
  ['a name behind a title', [nameAt(200, 440), titled(100, 500)], [24, 0]],
  ['two titles side by side', [titled(100, 500), titled(250, 505)], [79, 0]],
  ['a figure without a name', [nameAt(100, 500), { nameArea: undefined, lift: 0 }], [0, 0]],
])('names that overlap are moved apart: %s', (_, names, lifts) => {
  // Sixty steps of 0.016 s leave about a hundred-thousandth of the way. `eased` jumps to the
  // target once less than 1 is left, so the lifts can be compared exactly.
  for (let frame = 0; frame < 60; frame++) spreadNames(names, 0.016);
  expect(names.map(({ lift }) => lift)).toEqual(lifts);
});
