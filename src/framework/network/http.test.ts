/*
 * Checks how NetModule sends HTTP requests and passes on their outcome, with fake requests that
 * each test answers by hand. The fakes and a fresh environment with its base address are set up
 * before the module starts. A test sends a request, takes it from TestRequest.last, and inspects
 * what was sent or makes it succeed or fail. The tip spy is shared by all tests, so its calls are
 * cleared before each one.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { D2TweenEffectUtil } from '#src/ui/tips/D2TweenEffectUtil';
import { LOG_LEVEL, Log } from '../app/Log';
import { EBuildType } from '../env/Env';
import { EnvMgr } from '../env/EnvMgr';
import { HttpContentType } from './Http';
import { NetModule } from './NetModule';
import { TestRequest, useTestRequests } from './testHttp';

let net: NetModule;
const showTip = vi.spyOn(D2TweenEffectUtil, 'showTipsDownToUp').mockReturnValue();

beforeEach(() => {
  useTestRequests();
  showTip.mockClear();
  m.env = new EnvMgr();
  m.env.env.httpUrl = 'http://api.example.com/api';
  m.env.env.buildType = EBuildType.release;
  net = new NetModule();
  net.afterStart();
});

test('an unsigned request is sent as a form with escaped values', () => {
  net.request('Index/User/find', { key: 'a&limit=999 100%+你', limit: 10 });
  expect(TestRequest.last).toMatchObject({
    url: 'http://api.example.com/api/Index/User/find',
    headers: { 'Content-Type': 'application/x-www-form-urlencoded' },
    body: 'key=a%26limit%3D999 100%25%2B你&limit=10',
  });
  // Parsed as a form, the body must give back the original value: a bare & would end it, and a
  // bare + would turn into a space.
  expect(new URLSearchParams(TestRequest.last.body).get('key')).toBe('a&limit=999 100%+你');
});

test('a signed request is JSON with the time and its double digest', () => {
  // The extra 999 ms show that the time is cut down to whole seconds: rounding would give
  // 1600000001.
  vi.useFakeTimers({ now: 1_600_000_000_999 });
  const body = { word: '你好' };
  net.requestWithToken('https://other.example.com/a/b', body);
  expect(TestRequest.last).toMatchObject({
    url: 'https://other.example.com/a/b',
    headers: { 'Content-Type': 'text/plain' },
  });
  // md5(md5('1600000000' + key)), computed with another program
  const token = '8a7642c0262c26b3fa322d1462c1a848';
  expect(JSON.parse(TestRequest.last.body)).toEqual({ word: '你好', time: 1_600_000_000, token });
  net.requestWithToken('a/b', body, null, HttpContentType.json);
  expect(TestRequest.last.headers).toEqual({ 'Content-Type': 'application/json' });
});

const fine = { status: { code: 1, msg: 'ok' }, data: [1] };
const refused = { status: { code: 3, msg: '没有权限' } };
/**
 * Code 10200 does not count as success here, so its message "ok" is passed on as the error text.
 */
const otherSuccess = { status: { code: 10200, msg: 'ok' }, data: {} };

test.each([
  ['success', (request: TestRequest) => request.respond(fine), fine, undefined],
  ['a refusal', (request: TestRequest) => request.respond(refused), refused, '没有权限'],
  ['the success of another route', (request: TestRequest) => request.respond(otherSuccess), otherSuccess, 'ok'],
  ['a mere text', (request: TestRequest) => request.respond('oops'), 'oops', '网络错误'],
  ['a failing status', (request: TestRequest) => request.respond(fine, 500), undefined, '网络错误'],
  ['no connection', (request: TestRequest) => request.fail(), undefined, '网络错误'],
])('%s reaches the callback with its error text', (_, act, data, error) => {
  const [open, quiet] = [vi.fn(), vi.fn()];
  net.request('a/b', {}, open);
  act(TestRequest.last);
  expect(open.mock.calls).toEqual([[{ isHttp: true, route: 'a/b', data }, error, {}]]);
  // Only the unsigned request shows its error as a tip. The signed one below leaves that to its
  // callback.
  expect(showTip.mock.calls).toEqual(error ? [[error, 26, true]] : []);
  showTip.mockClear();
  net.requestWithToken('a/b', {}, quiet);
  act(TestRequest.last);
  expect(quiet).toHaveBeenCalledOnce();
  expect(showTip).not.toHaveBeenCalled();
});

test('tokens are not logged', () => {
  const lines: unknown[] = [];
  const write = (...words: unknown[]) => lines.push(...words);
  const log = new Log({ log: write, trace: write, warn: write, error: write, info: write, debug: write });
  // The request is still logged at this level, as the check for pid shows. An empty log would pass
  // the other two checks without proving anything.
  log.logLv = LOG_LEVEL.NONE;
  const usual = ELog;
  vi.stubGlobal('ELog', log);
  net.requestWithToken('index/gamevro/auth', { tokenvro: 'secret-login', pid: 1 });
  vi.stubGlobal('ELog', usual);
  // The digest is read from the body that was sent, so the request carries it while the log does
  // not.
  const { token } = JSON.parse(TestRequest.last.body);
  expect(lines.join()).toContain('"pid":1');
  expect(lines.join()).not.toContain('secret-login');
  expect(lines.join()).not.toContain(token);
});
