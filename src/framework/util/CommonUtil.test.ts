/*
 * Tests the small helpers for storage, random choice, rounding, tweens, lists and packed words,
 * mostly at their edge cases. Storage is replaced by stubs, and tweens are stepped by hand.
 */
import { expect, test, vi } from 'vitest';
import { Tween } from '#engine';
import { CommonUtil, debounce, throttle } from './CommonUtil';
import { DataUtil } from './DataUtil';
import { concatAndDistinct, distinctBySet } from './lists';
import { isEnum } from './types';

test('only texts are stored, and blank ones count as nothing', () => {
  const items = new Map<string, string>();
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => items.get(key) ?? null,
    setItem: (key: string, value: string) => items.set(key, value),
  });
  CommonUtil.setItem('a', ' ');
  CommonUtil.setItem(' ', 'a');
  expect(items.size).toBe(0);
  items.set('blank', '  ').set('broken', '{');
  CommonUtil.setObj('list', [1, 'x']);
  expect(['list', 'blank', 'broken', 'none'].map(CommonUtil.getObj)).toEqual([[1, 'x'], null, null, null]);
  expect(CommonUtil.getItem('blank')).toBeUndefined();
  vi.unstubAllGlobals();
});

test.each(['blocked', 'full'])('what a %s storage refuses holds until the page is closed', (state) => {
  const refuse = () => {
    throw new Error(state);
  };
  // A full storage can still be read and returns an old value, yet the refused newer one has to
  // win.
  const getItem = state === 'full' ? () => 'old' : refuse;
  vi.stubGlobal('localStorage', { getItem, setItem: refuse, removeItem: refuse });
  CommonUtil.setItem('volume', '30');
  expect(CommonUtil.getItem('volume')).toBe('30');
  vi.stubGlobal('localStorage', { getItem: () => 'stored', setItem: () => {} });
  // This write succeeds, so the value held in memory must give way to what the storage returns.
  CommonUtil.setItem('volume', '40');
  expect(CommonUtil.getItem('volume')).toBe('stored');
  vi.unstubAllGlobals();
});

test('random choices are different entries of the list', () => {
  const list = [1, 2, 3, 4, 5];
  const chosen = CommonUtil.getRandomArrayElements(list, 3)!;
  expect([new Set(chosen).size, list.length]).toEqual([3, 5]);
  const taken = CommonUtil.spliceRandomArrayElements(list, 2)!;
  expect([...taken, ...list].sort()).toEqual([1, 2, 3, 4, 5]);
  expect(CommonUtil.getRandomArrayElements([1], 2)).toBeUndefined();
  // Only three integers lie between 1 and 3, so asking for nine yields those three.
  expect(CommonUtil.getSomeRandomInt(1, 3, 9).sort()).toEqual([1, 2, 3]);
  expect(CommonUtil.GetUUID()).toMatch(/^[\dA-F]{8}-[\dA-F]{4}-4[\dA-F]{3}-[89AB][\dA-F]{3}-[\dA-F]{12}$/);
  expect(CommonUtil.GetUUID(8, 16)).toMatch(/^[\dA-F]{8}$/);
});

test('halves are rounded up, also below 0', () => {
  // Adding 0.5 and taking the floor turns −2.5 into −2, where rounding away from 0 would give −3.
  expect([2.5, -2.5, -0.5].map((value) => CommonUtil.roundWithDecimal(value, 0))).toEqual([3, -2, 0]);
  // In floating point 1.005 × 100 is slightly below 100.5, so the result is 1 and not 1.01.
  expect(CommonUtil.roundWithDecimal(1.005, 2)).toBe(1);
});

test('a property that is 0 is not animated', () => {
  const target = { speed: 1, angle: 0 };
  const done = vi.fn();
  CommonUtil.tween(target, { speed: 3, angle: 9 }, 100, done);
  Tween.update(50);
  // Halfway through, speed is 2; angle was 0 at the start and is left out of the tween.
  expect(target).toEqual({ speed: 2, angle: 0 });
  Tween.update(50);
  expect([target.speed, done.mock.calls.length]).toEqual([3, 1]);
});

test('lists are merged without duplicates, words are packed, and enumerations are recognised', () => {
  // Here 1 and '1' count as duplicates and the first is kept, whereas `distinctBySet` tells them
  // apart by type.
  expect(concatAndDistinct<unknown>([1, '1'], ['2', 2])).toEqual([1, '2']);
  expect(distinctBySet([1, '1', 1])).toEqual([1, '1']);
  // 0x8000 in the high word sets the sign bit, so the packed number is negative, but both words
  // must come back unsigned.
  const long = DataUtil.MakeLong(1, 0x8000);
  expect([long < 0, DataUtil.HiWord(long), DataUtil.LoWord(long)]).toEqual([true, 0x8000, 1]);
  enum Numbers {
    one = 1,
  }
  enum Texts {
    one = 'one',
  }
  expect([isEnum(Numbers), isEnum(Texts)]).toEqual([true, false]);
});

test('throttle and debounce are also globals', () => expect(globalThis).toMatchObject({ throttle, debounce }));
