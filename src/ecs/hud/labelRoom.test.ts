/*
 * Checks how labels compete for two rows above one head, both when they are placed and in the
 * check of every frame. The module under test keeps its labels and bars between calls, so each
 * test must leave both empty.
 */
import { afterEach, expect, test } from 'vitest';
import { avoidBars, type FloatingLabel, hideCoveredLabels, LabelWeight, leaveRoom, takeRoom } from './labelRoom';

const { plainHit, skillName, specialHit } = LabelWeight;
const rows = [0, -30].map((y) => ({ x: 0, y }));
const labels: FloatingLabel[] = [];

/** Floats a label over the same head as all others, with two rows to choose from. */
function float(weight: LabelWeight) {
  const restArea = { left: 0, right: 80, top: 0, bottom: 28 };
  // `area` starts at the resting area without the shift; a test that needs the label elsewhere
  // sets it.
  const label = { restArea, area: restArea, weight, shift: { x: 0, y: 0 }, isFlying: false, alpha: 1, visible: true };
  labels.push(label);
  takeRoom(label, rows);
  return label;
}

afterEach(() => {
  for (const label of labels.splice(0)) leaveRoom(label);
  avoidBars([]);
});

// Covering costs the square of a weight: 1, 4 or 9. In the second case both rows cost 1, and the
// tie goes to the first.
test.each([
  { weights: [plainHit, plainHit], places: [0, -30] },
  { weights: [plainHit, plainHit, plainHit], places: ['hidden', -30, 0] },
  { weights: [specialHit, plainHit, plainHit], places: [0, 'hidden', -30] },
  { weights: [specialHit, skillName, plainHit], places: [0, -30, 'hidden'] },
  { weights: [specialHit, skillName, specialHit], places: [0, 'hidden', -30] },
])('labels of the weights $weights never cover each other', ({ weights, places }) => {
  expect(weights.map(float).map(({ visible, shift }) => (visible ? shift.y : 'hidden'))).toEqual(places);
});

test('a label that fades or has ended frees its place', () => {
  const fading = float(specialHit);
  // Below alpha 1 a label no longer reserves its row and sorts last, despite its higher weight.
  fading.alpha = 0.9;
  hideCoveredLabels();
  expect(fading.visible).toBe(true);
  leaveRoom(float(specialHit));
  expect(float(plainHit)).toMatchObject({ visible: true, shift: { y: 0 } });
  hideCoveredLabels();
  expect(fading.visible).toBe(false);
});

test('a label that flies over another one shows once it is past it, and a more important one hides it', () => {
  const resting = float(skillName);
  // Hidden while flying, it stays registered and can show again.
  const flying = Object.assign(float(plainHit), { isFlying: true });
  hideCoveredLabels();
  expect([resting.visible, flying.visible]).toEqual([true, false]);
  flying.area = { left: 0, right: 80, top: -30, bottom: -2 };
  hideCoveredLabels();
  expect([resting.visible, flying.visible]).toEqual([true, true]);
  Object.assign(flying, { area: resting.area, weight: specialHit });
  hideCoveredLabels();
  expect([resting.visible, flying.visible]).toEqual([false, true]);
});

test('a label avoids bars, but rather covers a bar than another label', () => {
  // The bar touches row 0 and costs 0.5, less than the 1 for covering the first label.
  avoidBars([{ left: 60, right: 136, top: 10, bottom: 27 }]);
  expect([plainHit, plainHit].map(float).map(({ visible, shift }) => [visible, shift.y])).toEqual([
    [true, -30],
    [true, 0],
  ]);
});
