/*
 * Pins the random generator to exact numbers and checks the bounds of its draws and of the
 * arctangent. The seed is static, so tests that draw set it first.
 */
import { expect, test } from 'vitest';
import { MathUtil } from './MathUtil';

// From seed 1 the state becomes 9301 + 49297 = 58598, and 58598 × 10000 / 233280 rounds down to
// 2511, plus 1 gives 2512.
test.each([
  { from: 1, state: 58598, drawn: 2512 },
  { from: 58598, state: 127215, drawn: 5454 },
  { from: 0, state: 49297, drawn: 2114 },
  { from: 2 ** 32 - 1, state: 102652, drawn: 4401 },
])('a draw from seed $from gives $drawn', ({ from, state, drawn }) => {
  MathUtil.seed = from;
  expect(MathUtil.seededRandomInt(1, 10000, 0)).toBe(drawn);
  expect(MathUtil.seed).toBe(state);
});

test('every draw of the damage spread lies in its range', () => {
  MathUtil.seed = 1;
  const draws = Array.from({ length: 20000 }, () => MathUtil.seededRandomInt(8000, 12000));
  expect(Math.min(...draws)).toBe(8000);
  expect(Math.max(...draws)).toBe(12000);
});

test('the fast arctangent counts from 0 to 2π', () => {
  for (let degrees = 0; degrees < 360; degrees += 7) {
    const radians = (degrees * Math.PI) / 180;
    expect(MathUtil.fastAtan2(Math.sin(radians), Math.cos(radians))).toBeCloseTo(radians, 3);
  }
  expect(MathUtil.fastAtan2(0, 0)).toBeNaN();
});
