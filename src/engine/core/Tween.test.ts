/*
 * Checks tweens and timelines by advancing the shared stage by hand and comparing property values
 * after each frame. The stage, the timer and the list of running tweens are common to all tests,
 * so a changed setting has to be put back. A tween counts from the moment it is created, so time
 * spent in earlier tests doesn't matter.
 */
import { Vector3 } from 'three';
import { expect, test } from 'vitest';
import { Ease, Handler, stage, TimeLine, Tween, timer } from './index';

test('a tween runs in real time, ends at the exact value and then calls update and complete', () => {
  const log: string[] = [];
  const target = { x: 0, label: 'a' };
  const update = () => log.push(`at ${target.x}`);
  // Slows only the timer. If tweens followed it, the 50 ms frame would count as 5 ms and log 0.015
  // instead of 0.15.
  timer.scale = 0.1;
  Tween.to(target, { x: 0.3, label: 5, update }, 100, null, () => log.push('done'));
  stage.update(50);
  stage.update(60);
  stage.update(60);
  timer.scale = 1;
  expect(log).toEqual(['at 0.15', 'at 0.3', 'done']);
  expect(target.label).toBe('a');
});

test('a tween that is cleared, replaced or without its target stops and never completes', () => {
  const done = () => {
    throw new Error('completed');
  };
  const gone = { x: 0, destroyed: false };
  const cleared = { x: 0 };
  const covered = { x: 0 };
  for (const target of [gone, cleared, covered]) Tween.to(target, { x: 100 }, 100, null, done);
  stage.update(50);
  Tween.clearAll(cleared);
  gone.destroyed = true;
  // The last argument clears the target's running tween first, so only the new one moves `x`, from
  // 50 to 0.
  Tween.to(covered, { x: 0 }, 50, null, null, 0, true);
  stage.update(100);
  expect([gone.x, cleared.x, covered.x]).toEqual([50, 50, 0]);
});

test('a delayed tween starts from the current value, and Tween.from sets its start value at once', () => {
  const target = { x: 0, alpha: 1 };
  Tween.to(target, { x: 10 }, 100);
  Tween.to(target, { x: 0 }, 100, null, null, 100);
  Tween.from(target, { alpha: 0 }, 100, null, null, 100);
  expect(target.alpha).toBe(0);
  // Both tweens of `x` run in this frame, in order of creation: the first ends at 10, then the
  // second begins and reads 10 as its start value.
  stage.update(100);
  expect(target).toEqual({ x: 10, alpha: 0 });
  stage.update(50);
  expect(target).toEqual({ x: 5, alpha: 0.5 });
  stage.update(50);
  expect(target).toEqual({ x: 0, alpha: 1 });
});

test('a tween repeats as often as it is told and completes once', () => {
  const target = { x: 0 };
  let done = 0;
  const tween = Tween.to(
    target,
    { x: 10 },
    100,
    null,
    Handler.create(null, () => done++),
  );
  // Both runs share one set of start values, so the second goes from 0 to 10 again.
  tween.repeat = 2;
  stage.update(100);
  stage.update(50);
  expect([target.x, done]).toEqual([5, 0]);
  tween.pause();
  stage.update(500);
  // Moves the start forward by the 500 ms spent paused, so the next 20 ms lead to 70 of 100.
  tween.resume();
  stage.update(20);
  expect([target.x, done]).toEqual([7, 0]);
  stage.update(30);
  expect([target.x, done]).toEqual([10, 1]);
});

test('a tween replaces vectors instead of changing them', () => {
  const wanted = new Vector3(1, 2, 3);
  const start = new Vector3();
  const sprite = { transform: { position: start } };
  Tween.to(sprite, { position: wanted }, 1000);
  stage.update(500);
  expect(sprite.transform.position.toArray()).toEqual([0.5, 1, 1.5]);
  expect(start.toArray()).toEqual([0, 0, 0]);
  stage.update(500);
  expect(sprite.transform.position.toArray()).toEqual([1, 2, 3]);
  expect(sprite.transform.position).not.toBe(wanted);
});

test('every easing curve begins at the start value and ends at the end value', () => {
  for (const [name, ease] of Object.entries(Ease)) {
    // The arguments are elapsed time, start value, change and duration, so the end value is 10 + 5
    // = 15.
    expect(ease(0, 10, 5, 200), name).toBeCloseTo(10);
    expect(ease(200, 10, 5, 200), name).toBeCloseTo(15);
  }
  expect(Ease.backOut(100, 0, 1, 200)).toBeGreaterThan(1);
  // Halfway, the curve gives 1 - cos(π / 4) ≈ 0.2929.
  expect(Ease.sineIn(100, 0, 1, 200)).toBeCloseTo(0.2929);
});

test('a timeline runs its tweens one after the other', () => {
  const target = { x: 0, y: 0 };
  let ended = 0;
  const line = new TimeLine()
    .to(target, { x: 10 }, 100)
    .addLabel('back')
    .to(target, { x: 0 }, 100)
    .to(target, { y: 4 }, 100, null, -100);
  line.on('complete', null, () => ended++);
  line.play();
  stage.update(50);
  expect(target).toEqual({ x: 5, y: 0 });
  // One frame crosses from 50 to 150: the first motion ends at 10 before the second starts from
  // there, so `x` is halfway back at 5. The `y` motion overlaps it from 100 on and reaches 2.
  stage.update(100);
  expect(target).toEqual({ x: 5, y: 2 });
  line.pause();
  stage.update(100);
  line.play();
  stage.update(50);
  expect(target).toEqual({ x: 0, y: 4 });
  expect(ended).toBe(1);
  line.destroy();
});
