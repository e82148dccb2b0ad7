/*
 * Exercises EnvMgr with a browser record whose shell answers come from a plain table. envWith
 * takes the manager through start() and afterStart(), after which the record is complete. The
 * loading tests call the loader's callbacks by hand and advance the engine timer in steps of 50
 * ms, the manager's polling interval.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { loader } from '#assets';
import { timer } from '#engine';
import type { EnvRecord } from './Env';
import { EnvMgr } from './EnvMgr';
import { H5Env } from './H5Env';

afterEach(() => vi.unstubAllGlobals());

/** Creates a manager for a page whose native shell returns the given values. */
function envWith(values: Readonly<Record<string, string>>, record: Partial<EnvRecord> = {}): EnvMgr {
  // `record` is applied last, so a test can override any default, even with undefined.
  const page = Object.assign(new H5Env(), { nativeBridge: (name: string) => values[name] }, record);
  vi.stubGlobal('env', page);
  const manager = new EnvMgr();
  manager.start();
  manager.afterStart();
  return manager;
}

test('valid values from the shell replace those of the build', () => {
  const { env } = envWith({
    getGameChannelId: '30004',
    getImei: 'x1',
    getSys: '{"cpu":"arm"}',
    getHttpUrl: 'https://api',
  });
  expect(env).toMatchObject({ game_channel_id: 30004, channelDesc: '30004', imei: 'x1', httpUrl: 'https://api' });
  expect(env.sys).toMatchObject({ cpu: 'arm', platform: 'web' });

  // None of these is usable: "abc" parses to 0, "{" is broken JSON, and the url is the shell's
  // marker for no server. The record's own values therefore stay.
  const bad = { getGameChannelId: 'abc', getSys: '{', getHttpUrl: 'http_js_url' };
  const kept = envWith(bad, { game_channel_id: 2, httpUrl: '/api', cdn: 'cdn/', sdk: undefined });
  expect(kept.env).toMatchObject({ game_channel_id: 2, imei: 'unknown', httpUrl: '/api' });
  expect([kept.isBanshu, loader.baseUrl, kept.env.sys?.cpu]).toEqual([true, 'cdn/', 'web']);
  const openId = vi.fn();
  // With `sdk` undefined, the manager falls back to the default SDK, which returns the token as
  // the account id.
  kept.env.sdk?.token2OpenId('t', openId);
  expect(openId).toHaveBeenCalledWith('t');
  // The loader is shared, so its base url is reset for later tests.
  loader.baseUrl = '';
});

test('the game program is started once, as soon as it has loaded', () => {
  const manager = envWith({}, { loadSubPkg: (done) => done() });
  const [done, startUp] = [vi.fn(), vi.fn(async () => {})];
  manager.loadSubPkg(done);
  timer.update(50);
  expect(done).not.toHaveBeenCalled();
  vi.stubGlobal('appMain', { startUp });
  timer.update(50);
  // A further tick shows that polling has ended.
  timer.update(50);
  expect([done.mock.calls.length, startUp.mock.calls.length]).toEqual([1, 1]);
});

test('a game program that fails to load starts only after the player has tried again', () => {
  const loads: (readonly [done: () => void, failed: () => void])[] = [];
  const manager = envWith({}, { loadSubPkg: (...callbacks) => void loads.push(callbacks) });
  const done = vi.fn();
  const offerRetry = vi.fn<(retry: () => void) => void>();
  vi.stubGlobal('bundleName', 'game.js');
  vi.stubGlobal('offerRetry', offerRetry);
  manager.loadSubPkg(done);
  // Reports success first, which starts the polling, and then failure, which must cancel it.
  // Otherwise the tick below would start the program.
  loads[0]![0]();
  loads[0]![1]();
  vi.stubGlobal('appMain', { startUp: async () => {} });
  timer.update(50);
  expect(done).not.toHaveBeenCalled();
  offerRetry.mock.calls[0]![0]();
  // appMain exists by now, so this starts it without waiting for a tick.
  loads[1]![0]();
  expect(done).toHaveBeenCalledOnce();
});
