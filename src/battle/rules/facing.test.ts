/*
 * Checks the angle convention for facing: 0 degrees points along +y and angles grow clockwise
 * through +x at 90.
 */
import { expect, test } from 'vitest';
import { getTarRotation, getYAngle, setRotation } from './facing';

const origin = { x: 0, y: 0 };

test.each([
  { to: { x: 0, y: 1 }, degrees: 0 },
  { to: { x: 1, y: 0 }, degrees: 90 },
  { to: { x: 0, y: -1 }, degrees: 180 },
  { to: { x: -1, y: 0 }, degrees: 270 },
  { to: { x: 1, y: 1 }, degrees: 45 },
])('a figure at the origin faces $to at $degrees degrees', ({ to, degrees }) => {
  // One decimal place allows an error below 0.05 degrees.
  expect(getYAngle(origin, to)).toBeCloseTo(degrees, 1);
  expect(getTarRotation(origin, to)).toBeCloseTo(degrees, 1);
});

// Two equal points give no direction to turn to.
test('a figure told to face its own place keeps its facing', () => {
  const transform = { x: 2, y: 3, rotation: 40 };
  setRotation(transform, { x: 2, y: 3 });
  expect(transform.rotation).toBe(40);
});
