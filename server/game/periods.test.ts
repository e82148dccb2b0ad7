/*
 * Checks that `daysLater` and `periodStart` agree on where a week ends.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { daysLater, periodStart } from './periods';

afterEach(() => vi.unstubAllEnvs());

test('a week ends when the next one begins, also when the clocks change', () => {
  vi.stubEnv('TZ', 'Europe/Berlin');
  for (const monday of [new Date(2026, 9, 19, 5), new Date(2026, 2, 23, 5)]) {
    const end = daysLater(monday.getTime(), 7);
    expect([periodStart(end - 1, 5, 1), periodStart(end, 5, 1)]).toEqual([monday.getTime(), end]);
    // The weeks last 169 hours in October and 167 in March.
    expect(end - monday.getTime()).not.toBe(7 * 86_400_000);
  }
});
