import { expect, test } from 'vitest';
import { Signal } from './Signal';

test('a signal calls its listeners in order, with their caller', () => {
  const heard: string[] = [];
  const signal = new Signal<[number]>();
  const owner = {
    name: 'owner',
    hear(value: number) {
      heard.push(`${this.name} ${value}`);
    },
  };
  signal.add(owner.hear, owner);
  signal.add(owner.hear, owner);
  signal.addOnce((value) => heard.push(`once ${value}`));

  signal.dispatch(1);
  signal.dispatch(2);
  signal.remove(owner.hear, owner);
  signal.dispatch(3);

  expect(heard).toEqual(['owner 1', 'once 1', 'owner 2']);
  expect(signal.has(owner.hear, owner)).toBe(false);
});

test('listeners that are added or removed by a listener count from the next dispatch on', () => {
  const heard: string[] = [];
  const signal = new Signal();
  const late = () => heard.push('late');
  const last = () => heard.push('last');
  signal.add(() => {
    heard.push('first');
    signal.removeAll();
    signal.add(late);
  });
  signal.add(last);

  signal.dispatch();
  expect(heard).toEqual(['first', 'last']);
  signal.dispatch();
  expect(heard).toEqual(['first', 'last', 'late']);
});

test('a once listener that dispatches again is not called twice', () => {
  let calls = 0;
  const signal = new Signal();
  signal.addOnce(() => {
    calls++;
    signal.dispatch();
  });
  signal.dispatch();
  expect(calls).toBe(1);
});
