/*
 * Runs the platform classes against a real `EnvMgr` and `NetModule`, with only the edges replaced:
 * HTTP requests, tips, dialogs and the native bridge. A test starts an action, answers the
 * captured request through `TestRequest`, then compares callbacks and tips. Setup rebuilds the
 * managers before each test, but the stage and stubbed globals are shared, so the order of steps
 * matters in the tests that touch them.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { NodeEvent, stage } from '#engine';
import type { TipsDialogConfig } from '#src/Bus/CommonTips/tipsTypes';
import type { PayRecord } from '#src/Bus/Recharge/payRecord';
import { D2TweenEffectUtil } from '#src/ui/tips/D2TweenEffectUtil';
import { ScreenConst } from '#src/ui/view/ScreenConst';
import { EBuildType, EEnv, SysInfo } from '../env/Env';
import { EnvMgr } from '../env/EnvMgr';
import { EGFEventType, GEventMgr } from '../events/GEventMgr';
import { NetModule } from '../network/NetModule';
import { TestRequest, useTestRequests } from '../network/testHttp';
import { setManagers } from '../testManagers';
import { ErrMgr } from './ErrMgr';
import { PageSdk } from './PageSdk';
import { PublisherSDK } from './PublisherSDK';
import { QvPlatformAdapter } from './QvPlatformAdapter';
import { ERecortRoleType, Record } from './Record';
import { ScreenModule } from './ScreenModule';

const showTip = vi.spyOn(D2TweenEffectUtil, 'showTipsDownToUp');
/**
 * Read when `startupSdk` runs, so a test can change it after the setup and before `startup`.
 */
let signInResult: string | undefined;

beforeEach(() => {
  useTestRequests();
  showTip.mockReset();
  m.env = new EnvMgr();
  const { env } = m.env;
  // The SDK must be in `env` before `m.platform.init()`, which copies the reference once and
  // returns early on later calls.
  Object.assign(env, { autoRegiest: true, sdk: new PublisherSDK() });
  env.startupSdk = (callback) => callback(signInResult);
  m.netMgr = new NetModule();
  m.netMgr.afterStart();
  m.platform = new QvPlatformAdapter();
  m.platform.init();
  signInResult = '{"token":"secret"}';
});

const status = (code: number) => ({ status: { code, msg: '' } });

// The last two columns are the expected account and tip; an undefined tip marks the successful
// case. The third row shows that code 10200 without a `uid` is still refused.
test.each([
  ['an account', { ...status(10200), data: { uid: 77 } }, '77', undefined],
  ['a refusal', { ...status(1), data: { msg: '令牌过期' } }, '', '校验失败:令牌过期'],
  ['no account', { ...status(10200), data: {} }, '', '校验失败:网络错误'],
  ['no reply', undefined, '', '校验失败:网络错误'],
])('the channel sign-in handles %s', (_, reply, openId, tip) => {
  const done = vi.fn();
  m.platform.startup(done);
  // The token inside the sign-in result must arrive as `tokenvro`, beside the ids from the
  // environment.
  expect(JSON.parse(TestRequest.last.body)).toMatchObject({ tokenvro: 'secret', pid: 1 });
  if (reply) TestRequest.last.respond(reply);
  else TestRequest.last.fail();
  expect(m.platform.data.openId).toBe(openId);
  // A failed sign-in shows a tip and never calls back, so start-up does not go on.
  expect(done).toHaveBeenCalledTimes(tip ? 0 : 1);
  expect(showTip.mock.calls).toEqual(tip ? [[tip]] : []);
});

test.each([
  ['no reply', undefined, '网络错误'],
  ['a refusal', { status: { code: 32, msg: '奖励已领取' } }, '奖励已领取'],
  ['a refusal without a text', status(32), '支付失败，请稍后再试'],
  ['a payment', status(10200), undefined],
])('the payment sheet tells the player about %s', (_, reply, tip) => {
  const done = vi.fn();
  // The fake dialog presses the confirm button at once, which sends the payment request before
  // `recharge` returns.
  setManagers({ common_tips: { showTipsDialog: async ({ sureBtn }: TipsDialogConfig) => sureBtn?.cb?.() } });
  new PageSdk().recharge({ doid: 'order' } as PayRecord, done);
  if (reply) TestRequest.last.respond(reply);
  else TestRequest.last.fail();
  // The nested arrays check the number of calls as well: one callback with 1 or 0, and one tip
  // only on failure.
  expect([done.mock.calls, showTip.mock.calls.map(([text]) => text)]).toEqual([[[tip ? 0 : 1]], tip ? [tip] : []]);
});

test('without a channel or its result the start-up goes on without an account', () => {
  const done = vi.fn();
  signInResult = undefined;
  m.platform.startup(done);
  // The first start-up ran the channel's sign-in and got no result. With `autoRegiest` off, the
  // second calls back before reaching it. Neither may send a request.
  m.env.env.autoRegiest = false;
  m.platform.startup(done);
  expect(done).toHaveBeenCalledTimes(2);
  expect([TestRequest.all, m.platform.data.openId]).toEqual([[], '']);
});

test('texts go through the word filter, and stay as they are if it fails', () => {
  const passed = vi.fn();
  m.platform.textFilter('', passed);
  // Empty text is passed straight back without a request.
  expect(TestRequest.all).toHaveLength(0);
  m.platform.textFilter('坏话', passed);
  TestRequest.last.respond({ ...status(10200), data: { word: '**' } });
  m.platform.textFilter('坏话', passed);
  TestRequest.last.respond(status(1));
  expect(passed.mock.calls).toEqual([[''], ['**'], ['坏话']]);
  // Of the three calls only the last one failed, so there is a single tip.
  expect(showTip).toHaveBeenCalledOnce();
});

test('a role report contains the data of the player', () => {
  const record = vi.fn();
  m.env.env.nativeBridgeWithValue = (name, value) => record(name, JSON.parse(value));
  // 2^60 is beyond the integers that a number holds exactly, so the id survives only as text. The
  // creation time 0 must come out as 1.
  const player = { plyId: 2n ** 60n, nickName: '队长', plyLv: 3, createTime: 0, upLevelTime: 50 };
  const curServer = { server_id: 8, name: '1区' };
  setManagers({ YMain: { ...player, curServer, isNewPlayer: () => true, getMoney: () => 9 } });
  Record.inst.afterLogin();
  const report = { serverId: 8, roleId: '1152921504606846976', balance: 9, creatTime: 1 };
  // Creation comes before login. Only the login report carries the level-up time 50; creation has
  // −1.
  expect(record.mock.calls).toMatchObject([
    ['recordRole', { ...report, type: ERecortRoleType.create, upTime: -1 }],
    ['recordRole', { ...report, type: ERecortRoleType.login, upTime: 50 }],
  ]);
});

test('the screen scale follows the stage size, and a native app disconnects when it is hidden', () => {
  const net = m.netMgr.getNet();
  vi.spyOn(net, 'isConnected', 'get').mockReturnValue(true);
  const disconnect = vi.spyOn(net, 'disconnect');
  const resized = vi.fn();
  m.env.env.sys = new SysInfo();
  m.gEventMgr = new GEventMgr();
  m.gEventMgr.on(EGFEventType.RESIZE_STAGE, resized);
  // `afterStart` registers a global listener for `online`, which the stub keeps out of the test
  // process.
  vi.stubGlobal('addEventListener', vi.fn());
  const screen = new ScreenModule();
  screen.afterStart();
  expect(stage.scaleMode).toBe('showall');
  // Starting the module refreshes the stage, which may already fire a resize; clearing makes the
  // later count cover only the new size.
  resized.mockClear();
  stage.size(1080, 1920);
  // The larger ratio wins: with a base of 750 by 1334, 1080 / 750 = 1.44 against 1920 / 1334 ≈
  // 1.439.
  expect([ScreenConst.scaleG, ScreenConst.scaleGRec]).toEqual([1.44, 1 / 1.44]);
  expect(resized).toHaveBeenCalledOnce();

  stage.event(NodeEvent.VISIBILITY, false);
  expect(disconnect).not.toHaveBeenCalled();
  // From here on `isDesktopBrowser()` is false, so hiding disconnects while becoming visible still
  // does not.
  vi.stubGlobal('env', { env: EEnv.native });
  stage.event(NodeEvent.VISIBILITY, true);
  expect(disconnect).not.toHaveBeenCalled();
  stage.event(NodeEvent.VISIBILITY, false);
  expect(disconnect).toHaveBeenCalledOnce();
  // The stage outlives this test. Removing the listeners first keeps the size reset from reaching
  // this module.
  stage.offAllCaller(screen);
  stage.size(750, 1334);
});

test('every uncaught error is reported, and each different one is shown once', () => {
  const [alert, post, pushStepData] = [vi.fn(), vi.fn(), vi.fn()];
  vi.stubGlobal('alert', alert);
  vi.stubGlobal('onerror', null);
  vi.stubGlobal('onunhandledrejection', null);
  setManagers({ login: { pushStepData } });
  m.env.env.postException = post;
  new ErrMgr().afterStart();
  // Outside a release build no handler is installed, so the stubbed null remains.
  expect(globalThis.onerror).toBeNull();
  m.env.env.buildType = EBuildType.release;
  new ErrMgr().afterStart();
  const [first, second] = [new Error('a'), new Error('b')];
  for (const error of [first, first, second, undefined]) globalThis.onerror?.(String(error), '', 0, 0, error);
  // Four errors give four crash steps. The one without an error object is not posted, leaving 3
  // posts, and the repeated `first` is shown once, leaving 2 alerts.
  expect([pushStepData, post, alert].map((call) => call.mock.calls.length)).toEqual([4, 3, 2]);
  // The handler reads only `reason`, so a plain object can replace the event. A new error raises
  // each count by one.
  Reflect.apply(globalThis.onunhandledrejection!, globalThis, [{ reason: new Error('c') }]);
  expect([pushStepData, post, alert].map((call) => call.mock.calls.length)).toEqual([5, 4, 3]);
});
