/*
 * Feeds frames of chosen lengths to the timer by hand and counts the steps that follow, so no real
 * time passes. The tests share one `FightSteps` and one counter.
 */
import { afterEach, expect, test } from 'vitest';
import { timer } from '#engine';
import { FightSteps } from './FightSteps';

const steps = new FightSteps();
let count = 0;

const play = (...frames: number[]): number => {
  count = 0;
  for (const ms of frames) timer.update(ms);
  return count;
};

afterEach(() => steps.stop());

// With steps of 100 ms, the stalled page gets 1 + 7 + 2 = 10. The hidden page gets 1 + 10 + 1 =
// 12, because its long gap is cut to ten steps.
test.each([
  ['a fast screen', new Array(240).fill(1000 / 120), 20],
  ['a slow phone', new Array(16).fill(125), 20],
  ['a page that stalls', [100, 700, 200], 10],
  ['a page that was hidden', [100, 60_000, 100], 12],
])('a fight on %s has its ten steps a second', (_name, frames, expected) => {
  steps.start(() => count++);
  // The last step of a second may be due a rounding error later.
  expect(play(...frames, 0.01)).toBe(expected);
});

test('nothing follows the step that ends the fight, and the next fight begins in a later frame', () => {
  steps.start(() => {
    count++;
    steps.stop();
  });
  expect(play(1000, 1000)).toBe(1);
  steps.start(() => {
    steps.start(() => count++);
  });
  // The first due step replaces itself, which ends the loop, so the new one waits.
  expect(play(1000)).toBe(0);
  expect(play(100)).toBe(1);
});
