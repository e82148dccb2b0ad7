/*
 * Checks a self-counting field against a faked Date.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { countingDown } from './countingDown';

afterEach(() => void vi.useRealTimers());

test('remaining seconds count down to 0 by themselves, and begin anew with a new number', () => {
  vi.useFakeTimers({ toFake: ['Date'] });
  const mission = countingDown({ end_time: 5 }, 'end_time');
  const after = (seconds: number): number => {
    vi.setSystemTime(Date.now() + 1000 * seconds);
    return mission.end_time;
  };
  // 5 − 2 leaves 3; ten seconds later the field stops at 0 instead of reaching −7.
  const seen = [after(2), after(10)];
  mission.end_time = 60;
  // This second call must keep the running countdown: 60 becomes 59.
  countingDown(mission, 'end_time');
  expect([...seen, after(1)]).toEqual([3, 0, 59]);
  mission.end_time = -1;
  expect(after(1)).toBe(-1);
});
