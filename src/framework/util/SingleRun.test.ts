/*
 * Checks which runs a SingleRun accepts and what is left of a run once it is cancelled.
 */
import { expect, test } from 'vitest';
import { SingleRun } from './SingleRun';

// The first run is still inside its `wait` when the second is asked for, so the second one's steps
// are not called.
test('a second run is refused until the first has ended or failed', async () => {
  const single = new SingleRun();
  const first = single.run(({ wait }) => wait(Promise.resolve('first')));
  expect(await Promise.all([first, single.run(async () => 'second')])).toEqual(['first', undefined]);
  await expect(single.run(() => Promise.reject(new Error('broken')))).rejects.toThrow('broken');
  expect(await single.run(async () => 'next')).toBe('next');
});

test('a cancelled run undoes its steps at once, goes no further and leaves the next run alone', async () => {
  const single = new SingleRun();
  const log: string[] = [];
  const first = single.run(async ({ wait, onCancel }) => {
    onCancel(() => log.push('hide page'));
    onCancel(() => log.push('leave scene'));
    await wait(() => {});
    log.push('fight');
  });
  // The callback awaited above never comes, so only this ends the first run. Its late ending must
  // not clear the run started next.
  single.cancel();
  expect(log).toEqual(['leave scene', 'hide page']);
  void single.run(({ wait }) => wait(() => {}));
  await first;
  expect([log.length, single.isRunning]).toEqual([2, true]);
});
