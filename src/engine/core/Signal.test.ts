/*
 * Checks which listeners a dispatch reaches when they are added twice, added once, or changed by a
 * running listener.
 */
import { expect, test } from 'vitest';
import { Signal } from './Signal';

test('a signal calls its listeners in order, with their caller', () => {
  const calls: string[] = [];
  const signal = new Signal<[number]>();
  const owner = {
    name: 'owner',
    listen(value: number) {
      calls.push(`${this.name} ${value}`);
    },
  };
  signal.add(owner.listen, owner);
  // The same function with the same caller is already there, so this adds nothing and each
  // dispatch logs `owner` once.
  signal.add(owner.listen, owner);
  signal.addOnce((value) => calls.push(`once ${value}`));

  signal.dispatch(1);
  signal.dispatch(2);
  signal.remove(owner.listen, owner);
  signal.dispatch(3);

  expect(calls).toEqual(['owner 1', 'once 1', 'owner 2']);
  expect(signal.has(owner.listen, owner)).toBe(false);
});

test('listeners that are added or removed by a listener count from the next dispatch on', () => {
  const calls: string[] = [];
  const signal = new Signal();
  const late = () => calls.push('late');
  const last = () => calls.push('last');
  signal.add(() => {
    calls.push('first');
    // The running dispatch keeps looping over the old list, so `last` is still called.
    signal.removeAll();
    signal.add(late);
  });
  signal.add(last);

  signal.dispatch();
  expect(calls).toEqual(['first', 'last']);
  signal.dispatch();
  expect(calls).toEqual(['first', 'last', 'late']);
});

test('a once listener that dispatches again is not called twice', () => {
  let calls = 0;
  const signal = new Signal();
  signal.addOnce(() => {
    calls++;
    // The listener is removed before it is called. Otherwise this would recurse without end.
    signal.dispatch();
  });
  signal.dispatch();
  expect(calls).toBe(1);
});
