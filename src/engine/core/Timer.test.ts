/*
 * Checks when scheduled calls run, using a hand-driven clock. Each test gets a new timer and an
 * empty log, schedules calls that write to the log, and feeds frame lengths to `run`. The logged
 * numbers then show both which calls ran and in what order.
 */
import { beforeEach, expect, test } from 'vitest';
import { Timer } from './index';

let timer: Timer;
let calls: number[];
const owner = {};
/**
 * Without a value, or with 0, it logs the timer's clock.
 */
const note = (value = 0) => calls.push(value || timer.currTimer);

beforeEach(() => {
  timer = new Timer();
  calls = [];
});

/**
 * Late calls follow the timers in each frame, as in `Stage.update`.
 */
const run = (...frames: number[]) => {
  for (const ms of frames) {
    timer.update(ms);
    timer.runLaters();
  }
};

test('a loop keeps its phase, and runs once after a long frame', () => {
  timer.loop(100, owner, note);
  run(110, 80, 15, 1000, 90, 10);
  // Due at 100, 200 … : missed periods are dropped, the next is 1300.
  expect(calls).toEqual([110, 205, 1205, 1305]);
});

test('a loop learns how many periods it makes up for', () => {
  timer.loop(100, owner, () => note(timer.periods));
  // At 1150 the loop was due at 200, so it makes up for floor(950 / 100) + 1 = 10 periods and is
  // next due at 1200.
  run(100, 1050);
  expect(timer.periods).toBe(1);
  run(50);
  expect(calls).toEqual([1, 10, 1]);
});

test('the scale slows time but not frames', () => {
  timer.scale = 0.2;
  timer.once(10, owner, note, [1]);
  // Needs another caller, because the same caller and method would replace the call above.
  timer.frameOnce(2, {}, note, [2]);
  run(16, 16, 16, 16);
  expect(calls).toEqual([2, 1]);
  expect(timer.delta).toBeCloseTo(3.2);
});

test('the same call started again replaces the first, unless told not to', () => {
  timer.once(20, owner, note, [1]);
  run(15);
  // Now due at 15 + 20 = 35, so the frame that ends at 30 runs nothing.
  timer.once(20, owner, note, [2]);
  run(15);
  expect(calls).toEqual([]);
  run(5);
  expect(calls).toEqual([2]);
  timer.once(5, owner, note, [3]);
  timer.once(5, owner, note, [4], false);
  run(5);
  expect(calls).toEqual([2, 3, 4]);
});

test('a callback can cancel other timers at once, and a timer that it starts runs in a later frame', () => {
  const other = {};
  timer.once(1, owner, () => {
    timer.clearAll(other);
    timer.once(1, owner, note, [9]);
  });
  timer.once(1, other, note, [1]);
  run(5);
  expect(calls).toEqual([]);
  run(5);
  expect(calls).toEqual([9]);
});

test('late calls run once at the end of the frame, with the last arguments, and may add others', () => {
  timer.callLater(owner, note, [1]);
  timer.callLater(owner, note, [2]);
  timer.callLater(null, () => timer.callLater(owner, note, [3]));
  timer.update(0);
  expect(calls).toEqual([]);
  timer.runLaters();
  expect(calls).toEqual([2, 3]);

  timer.callLater(owner, note, [4]);
  timer.runCallLater(owner, note);
  // Stands ahead of the call below, so it cancels that one before its turn.
  timer.callLater(null, () => timer.clearAll(owner));
  timer.callLater(owner, note, [5]);
  run(0);
  expect(calls).toEqual([2, 3, 4]);
});

test('a pause stops timers and frame timers, but not late calls', () => {
  timer.once(20, owner, note, [1]);
  timer.frameOnce(1, {}, note, [2]);
  timer.callLater(owner, note, [3]);
  timer.pause();
  run(500, 500);
  expect([calls, timer.delta]).toEqual([[3], 0]);
  timer.resume();
  // Neither clock moved during the pause, so 20 ms and one frame are just enough for both.
  run(20);
  expect(calls).toEqual([3, 1, 2]);
});
