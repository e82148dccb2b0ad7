/*
 * Drives `limitedLog` with a clock set by hand.
 */
import { range } from 'es-toolkit';
import { expect, test, vi } from 'vitest';
import { limitedLog } from './limitedLog';

test('a flood of messages is cut short, and the next minute begins anew', () => {
  const written = vi.fn();
  let time = 0;
  const log = limitedLog(written, () => time);
  for (const n of range(1000)) log(n);
  // These are 199 messages and the notice that replaces the 200th.
  expect(written).toHaveBeenCalledTimes(200);
  expect(written).toHaveBeenLastCalledWith(expect.stringContaining('too many'));
  // This is the first millisecond of minute 1, so the count restarts.
  time = 60_000;
  log('new');
  expect(written).toHaveBeenLastCalledWith('new');
});
