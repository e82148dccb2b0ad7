import { expect, test } from 'vitest';
import { type Named, spreadNames } from './spreadNames';

const nameAt = (x: number, y: number, width = 100): Named => ({
  nameArea: { left: x - width / 2, right: x + width / 2, top: y - 28, bottom: y },
  lift: 0,
});

test.each([
  ['two names without overlap', [nameAt(100, 500), nameAt(300, 500)], [0, 0]],
  ['a name over a nearer one', [nameAt(100, 490), nameAt(150, 500)], [22, 0]],
  ['three names in one place', [nameAt(100, 500), nameAt(100, 500), nameAt(100, 500)], [0, 32, 64]],
  ['a figure without a name', [nameAt(100, 500), { nameArea: undefined, lift: 0 }], [0, 0]],
])('names that overlap are moved apart: %s', (_, names, lifts) => {
  for (let frame = 0; frame < 60; frame++) spreadNames(names, 0.016);
  expect(names.map(({ lift }) => lift)).toEqual(lifts);
});
