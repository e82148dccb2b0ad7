/*
 * Drives a real `NetModule` through a test socket: each test sends requests, feeds frames back by
 * message id and request id, and checks what reaches the callbacks and the tip. Every test gets a
 * new manager, so its request ids start at 1 again, which the literal ids in `receive` rely on.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { tablesOf } from '#src/config/fixture';
import { Store } from '#src/config/Store';
import { BagMsg, type Cs_10030003, LoginMsg, NetProtoCode, SuitMsg } from '#src/proto';
import { D2TweenEffectUtil } from '#src/ui/tips/D2TweenEffectUtil';
import { EBuildType } from '../env/Env';
import { EnvMgr } from '../env/EnvMgr';
import { NetModule } from './NetModule';
import { NetProxy } from './NetProxy';
import { TestSocket, useTestSockets } from './testSocket';

const showTip = vi.spyOn(D2TweenEffectUtil, 'showTipsDownToUp').mockReturnValue();
vi.spyOn(console, 'warn').mockReturnValue();

beforeEach(() => {
  useTestSockets();
  // Clears only the recorded calls; the stubbed return value stays, so no real tip is shown.
  showTip.mockClear();
  m.env = new EnvMgr();
  // In a release build, a code without a configured text shows no tip.
  m.env.env.buildType = EBuildType.release;
  m.st = new Store();
  m.st.table = tablesOf({ cfg_error: [{ id: 5, errorMsg: '需要$1级和$2金币' }] });
  m.netMgr = new NetModule();
  // `afterStart` creates the net that `connectNet` needs, and the socket must be open before a
  // test sends, since requests made while disconnected are queued instead.
  m.netMgr.afterStart();
  m.netMgr.setNetUrl('game.example.com', 9001);
  m.netMgr.connectNet();
  TestSocket.last.open();
});

test('named messages have their id and classes', () => {
  expect(NetProtoCode.LoginProto.id).toBe(LoginMsg.LoginProto);
  expect(NetProtoCode.LoginProto.encoder?.verify({})).toContain('account_id');
  // This message is only pushed by the server, so it has no class to encode with.
  expect(NetProtoCode.AccountDoubleOnlineProto.encoder).toBeUndefined();
  expect(NetProtoCode.CS_EQUIP_SUIT_SPLIT).toBe(SuitMsg.CS_EQUIP_SUIT_SPLIT);
});

// A placeholder without a parameter becomes empty text, and a code without a row in the table has
// no text at all.
test.each([
  [5, ['30', '12'], '需要30级和12金币'],
  [5, [], '需要级和金币'],
  [0, [], undefined],
  [404, [], undefined],
])('the text of code %s with %o is %s', (code, params, text) => {
  expect(m.netMgr.getErrByCode(code, params)).toBe(text);
});

test('request2 calls one of its two handlers and shows the error text', () => {
  const [success, failure] = [vi.fn(), vi.fn()];
  for (const id of [1, 2, 3]) m.netMgr.request2(BagMsg.SaleGoodsProto, { id, num: 1 }, success, failure);
  TestSocket.last.receive(BagMsg.SaleGoodsProto, 1, { res: { result: 1 } });
  TestSocket.last.receive(BagMsg.SaleGoodsProto, 2, { res: { result: 5, param: ['30', '12'] } });
  // Code 404 has no text, so this reply reaches `failure` but adds no tip.
  TestSocket.last.receive(BagMsg.SaleGoodsProto, 3, { res: { result: 404 } });
  expect(success).toHaveBeenCalledOnce();
  expect(failure.mock.calls).toEqual([[5], [404]]);
  expect(showTip.mock.calls).toEqual([['需要30级和12金币', 26, true]]);
  // Outside release, a missing text is replaced by a placeholder, and the tip begins with the
  // route and the code.
  m.env.env.buildType = EBuildType.debug;
  m.netMgr.showNetError(404, [], BagMsg.SaleGoodsProto);
  expect(showTip.mock.lastCall?.[0]).toMatch(/^route=10030003,resCode=404::./);
});

test('tagged calls report success, reply and code', () => {
  const [reply, push] = [vi.fn(), vi.fn()];
  m.netMgr.tagLogOn(
    LoginMsg.AccountDoubleOnlineProto,
    (isFine, data, code) => push(isFine, data.res.result, code),
    '顶号',
  );
  m.netMgr.tagLogReq(LoginMsg.HeartBeatProto, {}, (isFine, data, code) => reply(isFine, data.interval, code));
  // Without a callback the frame carries request id 0, hence the `[1, 0]` below.
  m.netMgr.tagLogReq(LoginMsg.HeartBeatProto, {});
  // Request id 0 marks a push, so the frame goes to the listener.
  TestSocket.last.receive(LoginMsg.AccountDoubleOnlineProto, 0, { res: { result: 5 } });
  // The reply has no `res`, which counts as success with code 1.
  TestSocket.last.receive(LoginMsg.HeartBeatProto, 1, { interval: 30 });
  expect(push.mock.calls).toEqual([[false, 5, 5]]);
  expect(reply.mock.calls).toEqual([[true, 30, 1]]);
  expect(TestSocket.last.sent.map(({ reqId }) => reqId)).toEqual([1, 0]);
  expect(showTip).not.toHaveBeenCalled();
});

// Each row holds a target, a source and the target afterwards. Records already in a list take only
// the fields they have, while those added to an empty list keep all of theirs.
test.each([
  ['fields that the target has', { a: 1, b: 2 }, { a: 5, c: 6 }, { a: 5, b: 2 }],
  ['plain lists', { list: [1, 2] }, { list: [5, 6, 7] }, { list: [5, 6, 7] }],
  ['shorter lists', { list: [{ a: 1 }, { a: 2 }, { a: 3 }] }, { list: [{ a: 7, b: 8 }] }, { list: [{ a: 7 }] }],
  ['new records whole', { list: [] }, { list: [{ a: 7, b: 8 }] }, { list: [{ a: 7, b: 8 }] }],
  ['records within', { r: { a: 1 }, none: null }, { r: { a: 2, b: 3 }, none: { a: 1 } }, { r: { a: 2 }, none: null }],
  ['nothing from nothing', { r: { a: 1 }, list: [1] }, {}, { r: { a: 1 }, list: [1] }],
])('reflect copies %s', (_, target, source, result) => {
  m.netMgr.reflect(target, source);
  expect(target).toEqual(result);
});

test('copy returns whether a reply was successful, and copies only such replies', () => {
  const target = { melting_lvl: 0 };
  expect(m.netMgr.copy(target, { res: { result: 1 }, melting_lvl: 3 })).toBe(true);
  // The result depends on the reply alone, so a missing target still gives true.
  expect(m.netMgr.copy(null, { res: { result: 1 } })).toBe(true);
  expect(m.netMgr.copy(target, { res: { result: 5 }, melting_lvl: 9 })).toBe(false);
  expect(target).toEqual({ melting_lvl: 3 });
  expect(showTip).toHaveBeenCalledOnce();
});

test('a proxy handles only the first reply to a request', () => {
  const calls: unknown[] = [];
  class ShopProxy extends NetProxy<string> {
    sell(body?: Cs_10030003): void {
      const onResult = (_data: object, sent: object, extra?: string) => calls.push([this._cache, sent, extra]);
      this.req(
        BagMsg.SaleGoodsProto,
        body,
        onResult,
        () => calls.push('notified'),
        (code) => calls.push(code),
        'extra',
      );
    }
  }
  const proxy = new ShopProxy('cache');
  proxy.sell({ id: 1, num: 1 });
  proxy.sell({ id: 2, num: 1 });
  // The first frame removes the callback of request 1, so the second finds none and is discarded.
  for (const _ of [1, 2]) TestSocket.last.receive(BagMsg.SaleGoodsProto, 1, { res: { result: 1 } });
  TestSocket.last.receive(BagMsg.SaleGoodsProto, 2, { res: { result: 5 } });
  expect(calls).toEqual([['cache', { id: 1, num: 1 }, 'extra'], 'notified', 5]);
});

test('the mock sends canned replies and pushes', async () => {
  // The fake clock must be in place before the mock schedules its reply.
  vi.useFakeTimers();
  const [reply, push] = [vi.fn(), vi.fn()];
  m.netMgr.setMockRequest(LoginMsg.HeartBeatProto, { interval: 7 });
  m.netMgr.tagLogReq(LoginMsg.HeartBeatProto, {}, reply, '', true);
  m.netMgr.mockOn(LoginMsg.HeartBeatProto, push);
  // Mock pushes use an event name of their own and need no frame from the socket.
  m.netMgr.mockPush(LoginMsg.HeartBeatProto, { interval: 8 });
  // This is the default delay of `setMockRequest`, just enough for the reply to arrive.
  await vi.advanceTimersByTimeAsync(100);
  expect(reply.mock.calls).toEqual([[true, { interval: 7 }, 1]]);
  expect(push.mock.calls).toEqual([[{ route: '10010003', data: { interval: 8 } }]]);
});
