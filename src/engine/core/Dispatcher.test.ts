/*
 * Checks the order, arguments and removal of listeners in `Dispatcher`, and the single use of a
 * `Handler`. Events are synchronous, so each test emits and then compares what its listeners have
 * recorded.
 */
import { expect, test } from 'vitest';
import { Dispatcher, Handler } from './index';

test('listeners get their own arguments first, then those of the event', () => {
  const calls: unknown[] = [];
  const caller = { name: 'me' };
  function listener(this: unknown, ...args: unknown[]) {
    calls.push([this, ...args]);
  }
  const source = new Dispatcher().on('a', caller, listener, [1]);
  expect(source.event('a', [2, 3])).toBe(true);
  source.event('a', 'x');
  source.event('a');
  expect(calls).toEqual([
    [caller, 1, 2, 3],
    [caller, 1, 'x'],
    [caller, 1],
  ]);
  expect(source.event('b')).toBe(false);
});

test('a listener that is added twice is called twice, and off removes it once', () => {
  let calls = 0;
  const count = () => calls++;
  // `off` drops one of the two equal registrations, so the event below still reaches the other.
  const source = new Dispatcher().on('a', null, count).on('a', null, count).off('a', null, count);
  source.event('a');
  expect(calls).toBe(1);
  source.off('a', null, count);
  expect(source.has('a')).toBe(false);
});

test('a listener may remove others during an event, and a once listener is removed before it runs', () => {
  const source = new Dispatcher();
  const calls: string[] = [];
  source.once('a', null, () => {
    calls.push('once');
    source.event('a');
    source.offAll('a');
  });
  source.on('a', null, () => calls.push('always'));
  // The once listener is gone before it runs, so its nested event reaches only the second
  // listener. `offAll` then empties the dispatcher, but the outer loop still holds the old list
  // and calls the second listener again.
  source.event('a');
  expect(calls).toEqual(['once', 'always', 'always']);
  expect(source.has('a')).toBe(false);
});

test('a single-use handler runs only once', () => {
  const got: unknown[] = [];
  const push = (...args: unknown[]) => got.push(args);
  const single = Handler.create(null, push, [1]);
  const lasting = Handler.create(null, push, [2], false);
  for (const handler of [single, lasting]) {
    handler.runWith(['a', 'b']);
    handler.run();
  }
  expect(got).toEqual([[1, 'a', 'b'], [2, 'a', 'b'], [2]]);
});
