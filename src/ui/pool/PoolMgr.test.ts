/*
 * Drives `PoolMgr` through whole cycles of registering, taking, freeing and clearing, and checks
 * both the idle list and the hooks of the objects. The idle objects live in the engine's `Pool`,
 * which all managers share, so the tests use different keys and clear them at the end. The game
 * clock is moved by hand.
 */
import { expect, test, vi } from 'vitest';
import { timer } from '#engine';
import { type IPoolObj, PoolMgr } from './PoolMgr';

const hooks = () => ({ onGet: vi.fn(), onFree: vi.fn(), onKill: vi.fn() }) as IPoolObj & Record<string, unknown>;

test('a freed object stays in its pool and is reused', () => {
  const pools = new PoolMgr();
  const factory = vi.fn(hooks);
  pools.createByFunc('tip', factory, 1, 2);
  // A second factory for the same key is ignored. If it replaced the first, `get` would yield
  // nothing here.
  pools.createByFunc('tip', () => null);
  const tip = pools.get('tip', 'hello')!;
  expect(factory).toHaveBeenCalledWith([1, 2]);
  expect(tip).toMatchObject({ poolSign: 'tip', isInPool: false });
  expect(tip.onGet).toHaveBeenCalledWith('hello');

  pools.free(tip);
  // Freeing twice must leave one entry, or two later `get` calls could hand out the same object.
  pools.free(tip);
  expect(pools.getPool('tip')).toEqual([tip]);
  expect(pools.get('tip')).toBe(tip);
  expect(factory).toHaveBeenCalledOnce();
  pools.clearPool('tip');
});

test('a pool with a limit destroys what a crowded moment leaves over', () => {
  const pools = new PoolMgr();
  pools.createByFunc('number', hooks);
  pools.limitIdle('number', 2);
  const crowd = [1, 2, 3, 4].map(() => pools.get('number')!);
  for (const item of crowd) pools.free(item);
  expect(pools.getPool('number')).toEqual(crowd.slice(0, 2));
  // The third and fourth returns each make three idle objects, one above the limit, so the
  // newcomer is destroyed.
  expect(crowd.map(({ onKill }) => vi.mocked(onKill!).mock.calls.length)).toEqual([0, 0, 1, 1]);
  pools.clearPool('number');
});

test('a pool limited to recent use destroys what was spare for minutes, and keeps what each fight needs', () => {
  const pools = new PoolMgr();
  pools.createByFunc('spark', hooks);
  pools.limitToRecent('spark');
  const fight = (count: number) => {
    const sparks = Array.from({ length: count }, () => pools.get('spark')!);
    for (const spark of sparks) pools.free(spark);
    timer.currTimer += 20_000;
  };
  const idle = () => pools.getPool('spark')!.length;
  fight(40);
  fight(10);
  expect(idle()).toBe(40);

  // The first 300,000 ms window destroys nothing, as its count starts at 0. In the second, fights
  // of 10 leave at least 30 of 40 idle, so 28 go and 12 remain.
  for (let fights = 0; fights < 40; fights++) fight(fights % 2 === 0 ? 10 : 4);
  // Those in use, and two in reserve.
  expect(idle()).toBe(12);
  pools.clearPool('spark');
});

test('clearing a pool destroys its objects, and those in use can no longer return', () => {
  const pools = new PoolMgr();
  pools.createByFunc('hud', hooks);
  const out = pools.get('hud')!;
  pools.preCreate('hud', 3);
  const waiting = [...pools.getPool('hud')!];
  pools.clearPool('hud');
  for (const item of waiting) expect(item.onKill).toHaveBeenCalledOnce();
  expect(pools.hasCreateFunc('hud')).toBe(false);
  // The factory is gone, so the object isn't pooled again, yet `onFree` still runs.
  pools.free(out);
  expect(out.onFree).toHaveBeenCalledOnce();
  expect(pools.getPool('hud')).toBeUndefined();
  expect(pools.get('hud')).toBeUndefined();
});

test('a pool leaves out objects that its factory fails to create', () => {
  const pools = new PoolMgr();
  let count = 0;
  pools.createByFunc('odd', () => (count++ % 2 === 0 ? {} : null));
  // Calls 0, 2 and 4 yield objects; the two failures are skipped, not retried.
  pools.preCreate('odd', 5);
  expect(pools.getPool('odd')).toHaveLength(3);
  pools.clearPool('odd');
});
