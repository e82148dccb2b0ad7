/*
 * Checks that names hide under a control at their lifted position and return when it is gone.
 */
import { expect, test } from 'vitest';
import { type Coverable, coverNames, hideCoveredNames } from './nameCovers';

const nameAt = (x: number, y: number, lift = 0): Coverable => ({
  nameArea: { left: x - 50, right: x + 50, top: y - 28, bottom: y },
  lift,
  isCovered: false,
});

test('a name hides under a control and shows again beside it', () => {
  // The second name spans 532 to 560, but its lift of 50 brings it to 482 to 510, under the
  // control.
  const names = [nameAt(100, 500), nameAt(100, 560, 50), nameAt(100, 560), nameAt(300, 500)];
  coverNames([{ left: 0, right: 80, top: 460, bottom: 520 }]);
  hideCoveredNames(names);
  expect(names.map(({ isCovered }) => isCovered)).toEqual([true, true, false, false]);
  coverNames([]);
  hideCoveredNames(names);
  expect(names.map(({ isCovered }) => isCovered)).toEqual([false, false, false, false]);
});
