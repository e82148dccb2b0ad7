/*
 * Tests NetModule together with WebSkNet over fake sockets and fake timers: connecting, numbering
 * requests, matching replies, and keeping unanswered requests for the next connection. A test
 * usually connects, sends, lets the fake server answer, stay silent or close, and then compares
 * the frames sent with the callbacks made. Requests belong to the module and not to a socket, so
 * they outlive a cut line, but they go out again only when resume is called. timerOutList shows
 * which requests have waited too long.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { BagMsg, IdentityMsg, LoginMsg, MoneyTreeMsg, PrayMsg } from '#src/proto';
import { D2TweenEffectUtil } from '#src/ui/tips/D2TweenEffectUtil';
import { EnvMgr } from '../env/EnvMgr';
import { NetModule } from './NetModule';
import { requestInTime } from './requestInTime';
import { TestSocket, useTestSockets } from './testSocket';
import { SocketEventType } from './WebSkNet';

let net: NetModule;

/**
 * Opens a connection and has the fake server accept it at once. When one is already open, the new
 * one replaces it, which is how the tests simulate a reconnect.
 */
const connect = (): TestSocket => {
  net.setNetUrl('game.example.com', 9001);
  net.connectNet();
  return TestSocket.last.open();
};

/** Resends the waiting requests, as the game does after a reconnect and login. */
const sendAgain = () => net.resume(() => {});

beforeEach(() => {
  vi.useFakeTimers();
  useTestSockets();
  m.env = new EnvMgr();
  net = new NetModule();
  net.afterStart();
});

test.each([
  ['game.example.com', 9001, 'ws://game.example.com:9001'],
  ['news1.example.com', 9001, 'ws://news1.example.com:9001'],
  ['ws://game.example.com', '9001', 'ws://game.example.com:9001'],
  ['wss://game.example.com/play', '', 'wss://game.example.com/play'],
  ['ws://game.example.com', '', undefined],
  ['game.example.com', undefined, undefined],
])('host %s and port %s lead to %s', (host, port, url) => {
  const callback = vi.fn();
  net.setNetUrl(host, port);
  net.connectNet(callback);
  // The query added to each address holds a varying number, so it is cut off before comparing.
  expect(TestSocket.all.map((socket) => socket.url.replace(/\?page=\d+$/, ''))).toEqual(url ? [url] : []);
  // With a usable address the callback is still waiting, since the socket has not opened. Without
  // one it gets false at once and no socket is made.
  expect(callback.mock.calls).toEqual(url ? [] : [[false]]);
});

test('each connect calls back once, whatever the socket does later', async () => {
  const [first, second] = [vi.fn(), vi.fn()];
  net.setNetUrl('game.example.com', 9001);
  net.connectNet(first);
  // The first socket is still connecting, so this callback joins the waiting list instead of
  // opening a second socket.
  net.connectNet(second);
  expect(TestSocket.all).toHaveLength(1);
  // Opening empties the waiting list before the callbacks run, so the failure and the close that
  // follow find nobody left to call.
  TestSocket.last.open().fail();
  TestSocket.last.close();
  await vi.advanceTimersByTimeAsync(0);
  expect([first.mock.calls, second.mock.calls]).toEqual([[[true]], [[true]]]);

  const refused = vi.fn();
  // The close above removed the old socket, so this call opens a new one.
  net.connectNet(refused);
  TestSocket.last.fail();
  TestSocket.last.close();
  await vi.advanceTimersByTimeAsync(0);
  expect(refused.mock.calls).toEqual([[false]]);
});

test('a socket that never answers counts as refused after 10 s', () => {
  const [connected, closed] = [vi.fn(), vi.fn()];
  net.getNet().onSkEvent(SocketEventType.ON_CLOSE, closed);
  net.setNetUrl('game.example.com', 9001);
  net.connectNet(connected);
  vi.advanceTimersByTime(9999);
  expect(connected).not.toHaveBeenCalled();
  // At exactly 10,000 ms the limit disconnects, which gives the callback false and emits the close
  // event without waiting for the socket.
  vi.advanceTimersByTime(1);
  expect([connected.mock.calls, closed.mock.calls.length]).toEqual([[[false]], 1]);
  connect();
  // Opening cancels the limit, so this connection outlives it. Silence alone does not end it
  // either, as no request is waiting for a reply.
  vi.advanceTimersByTime(60_000);
  expect(net.isConnected).toBe(true);
});

test('a connection is closed once nothing arrives on it any more, not even a reply to a heartbeat', () => {
  const socket = connect();
  const ask = () => net.request(BagMsg.ArrangeBagProto, {}, () => {});
  const heartbeats = () => socket.sent.filter(({ id }) => id === LoginMsg.HeartBeatProto).length;
  ask();
  // Something arrives every 5 s for 30 s. That keeps the connection alive, although the request
  // itself is never answered.
  for (let seconds = 0; seconds < 30; seconds += 5) {
    vi.advanceTimersByTime(5000);
    socket.receive(LoginMsg.HeartBeatProto, 0, { interval: 30 });
  }
  expect([heartbeats(), net.isConnected], 'only this request has no reply').toEqual([2, true]);
  ask();
  // The last message came just before this request. After 5 s of silence a heartbeat goes out, and
  // 15 s after that message the connection is closed: 14,999 ms is still too early.
  vi.advanceTimersByTime(14_999);
  expect(net.isConnected).toBe(true);
  vi.advanceTimersByTime(1);
  expect([heartbeats(), net.isConnected]).toEqual([3, false]);
});

test('a closed connection is reported once, but not if its socket was replaced', async () => {
  const closed = vi.fn();
  net.getNet().onSkEvent(SocketEventType.ON_CLOSE, closed);
  connect();
  // Replacing a socket removes its handlers before closing it, so its close event reaches nobody.
  connect();
  await vi.advanceTimersByTimeAsync(0);
  expect(closed).not.toHaveBeenCalled();
  // The close is reported during this call. The socket's own close event comes later and must not
  // add a second report.
  net.getNet().disconnect();
  expect(net.isConnected).toBe(false);
  await vi.advanceTimersByTimeAsync(0);
  expect(closed).toHaveBeenCalledOnce();
});

test('requests with a callback are numbered, and the numbers go on after a reconnect', () => {
  const socket = connect();
  net.request(BagMsg.SaleGoodsProto, { id: 1, num: 2 }, () => {});
  net.request(LoginMsg.HeartBeatProto, { rand: 1 });
  net.request(LoginMsg.HeartBeatProto, { rand: 1 }, () => {});
  // The message without a callback carries 0 and uses up no number, so the numbers run 1, 0, 2.
  expect(socket.sent).toEqual([
    { id: BagMsg.SaleGoodsProto, reqId: 1, body: '08011002' },
    { id: LoginMsg.HeartBeatProto, reqId: 0, body: '0801' },
    { id: LoginMsg.HeartBeatProto, reqId: 2, body: '0801' },
  ]);
  const next = connect();
  net.request(LoginMsg.HeartBeatProto, {}, () => {});
  expect(next.sent.map(({ reqId }) => reqId)).toEqual([3]);
});

test('replies go to their request, and pushes to the listeners', () => {
  const socket = connect();
  const [reply, listener, once] = [vi.fn(), vi.fn(), vi.fn()];
  net.on(LoginMsg.HeartBeatProto, listener);
  net.on(LoginMsg.HeartBeatProto, once, true);
  // No numbered request has been sent yet, so this message goes to the listeners although it
  // carries a number.
  socket.receive(LoginMsg.HeartBeatProto, 7, { interval: 1 });
  net.request(LoginMsg.HeartBeatProto, {}, ({ route, data }) => reply(route, data.interval));
  socket.receive(LoginMsg.HeartBeatProto, 1, { interval: 2 });
  socket.receive(LoginMsg.HeartBeatProto, 9, { interval: 3 });
  socket.receive(LoginMsg.HeartBeatProto, 0, { interval: 4 });
  expect(reply.mock.calls).toEqual([['10010003', 2]]);
  // Interval 2 answered request 1 and went to its callback alone. Interval 3 came with number 9,
  // which no request has, and reached neither side.
  expect(listener.mock.calls.map(([message]) => message.data.interval)).toEqual([1, 4]);
  expect(once).toHaveBeenCalledOnce();
});

test.each([
  ['an unknown id', 19990001, '08'],
  ['a request-only id', LoginMsg.unused, ''],
  ['a broken body', LoginMsg.LoginProto, '0a0508'],
  ['a missing field', LoginMsg.LoginProto, ''],
])('a frame with %s is dropped and the next one is read', (_, id, hex) => {
  const socket = connect();
  const listener = vi.fn();
  net.getNet().onSkEvent(SocketEventType.ON_MSG, listener);
  socket.receiveFrame(id, 0, Buffer.from(hex, 'hex'));
  // Three bytes are handed straight to the handler, past the fake's own framing.
  socket.onmessage?.({ data: new ArrayBuffer(3) });
  expect(listener).not.toHaveBeenCalled();
  // A good frame must still get through, which shows that the bad ones did not stop the reading.
  socket.receive(LoginMsg.HeartBeatProto, 0, { interval: 1 });
  expect(listener).toHaveBeenCalledOnce();
});

test('requests without a reply are sent again once after a reconnect', async () => {
  const reply = vi.fn();
  const first = connect();
  net.request(BagMsg.SaleGoodsProto, { id: 1, num: 2 }, reply);
  first.close();
  await vi.advanceTimersByTimeAsync(0);
  // There is no connection now, so this request is only stored, behind the one that was sent and
  // never answered.
  net.request(BagMsg.ArrangeBagProto, {}, reply);

  const second = connect();
  sendAgain();
  expect(second.sent.map(({ id }) => id)).toEqual([BagMsg.SaleGoodsProto, BagMsg.ArrangeBagProto]);
  for (const { id, reqId } of second.sent) second.receive(id as BagMsg.SaleGoodsProto, reqId, { res: { result: 1 } });
  expect(reply).toHaveBeenCalledTimes(2);
  expect(net.timerOutList).toEqual({});
  // Long after the replies, no leftover timer may put an answered request back on the list.
  await vi.advanceTimersByTimeAsync(60_000);
  expect(net.timerOutList).toEqual({});
});

test('nothing goes out over a closing connection, but what was asked for then goes out once over the next', async () => {
  const [reply, logged] = [vi.fn(), vi.spyOn(ELog, 'e')];
  const closing = connect();
  net.request(BagMsg.SaleGoodsProto, { id: 1, num: 2 }, reply);
  // A closing socket no longer counts as connected, even though no close has been reported yet.
  closing.readyState = WebSocket.CLOSING;
  net.request(PrayMsg.pray, { times: 1 }, reply);
  net.request(BagMsg.ArrangeBagProto, {});
  for (const callback of [reply, null]) net.request(LoginMsg.HeartBeatProto, {}, callback);
  // A connection on which nothing arrives would be tested with a heartbeat now.
  vi.advanceTimersByTime(5000);
  // Sending on a socket that isn't open logs an error, so a clean log means that nothing was even
  // tried.
  expect(logged).not.toHaveBeenCalled();
  closing.close();
  await vi.advanceTimersByTimeAsync(0);

  const next = connect();
  sendAgain();
  // Both heartbeats are gone, while the other two follow the older request in the order they were
  // made.
  expect([closing, next].map(({ sent }) => sent.map(({ id }) => id))).toEqual([
    [BagMsg.SaleGoodsProto],
    [BagMsg.SaleGoodsProto, PrayMsg.pray, BagMsg.ArrangeBagProto],
  ]);
  for (const { id, reqId } of next.sent) next.receive(id as PrayMsg.pray, reqId, { res: { result: 1 } });
  // Two calls for three replies, because the last request had no callback.
  expect([reply.mock.calls.length, net.timerOutList]).toEqual([2, {}]);
});

test('what is fetched at every reconnect does not pile up', async () => {
  const fetchAll = vi.fn(() => net.request(BagMsg.ArrangeBagProto, {}, () => {}));
  connect();
  net.request(BagMsg.SaleGoodsProto, { id: 1, num: 2 }, () => {});
  for (let cuts = 0; cuts < 3; cuts++) {
    const socket = connect();
    // Resends what is waiting, then fetches. The fetch left unanswered on the previous connection
    // must not be sent as well, so each round has exactly two frames.
    net.resume(fetchAll);
    expect(socket.sent.map(({ id }) => id)).toEqual([BagMsg.SaleGoodsProto, BagMsg.ArrangeBagProto]);
  }
});

test('requests are also sent again if the client reconnects before the close is reported', () => {
  connect();
  net.request(BagMsg.SaleGoodsProto, { id: 1, num: 2 }, () => {});
  net.getNet().disconnect();
  // No time passes after the disconnect, so the request has to be ready for a resend without help
  // from a timer.
  const next = connect();
  sendAgain();
  expect(next.sent.map(({ id }) => id)).toEqual([BagMsg.SaleGoodsProto]);
});

test('a request without a reply is kept for a resend, and a late reply still reaches it', async () => {
  const reply = vi.fn();
  const socket = connect();
  net.request(BagMsg.ArrangeBagProto, {}, reply);
  await vi.advanceTimersByTimeAsync(9999);
  expect(Object.values(net.timerOutList)).toHaveLength(0);
  await vi.advanceTimersByTimeAsync(1);
  expect(Object.values(net.timerOutList)).toHaveLength(1);
  // A time-out only lists the request. Its callback keeps waiting, so the late reply below can
  // still reach it.
  expect(reply).not.toHaveBeenCalled();
  socket.receive(BagMsg.ArrangeBagProto, 1, { res: { result: 1 } });
  expect(reply).toHaveBeenCalledOnce();
  expect(net.timerOutList).toEqual({});
});

test('only a request without a reply on the current connection has timed out', () => {
  const hasTimedOut = () => net.hasTimedOut(BagMsg.ArrangeBagProto);
  connect();
  net.request(BagMsg.ArrangeBagProto, {}, () => {});
  // Long enough for the request to time out, but short of the 15 s of silence that would close the
  // connection.
  vi.advanceTimersByTime(10_000);
  expect(hasTimedOut()).toBe(true);
  const socket = connect();
  expect(hasTimedOut()).toBe(false);
  // The resend starts a new wait of 10 s. It keeps number 1, which the reply below uses.
  sendAgain();
  expect(hasTimedOut()).toBe(false);
  vi.advanceTimersByTime(10_000);
  expect(hasTimedOut()).toBe(true);
  socket.receive(BagMsg.ArrangeBagProto, 1, {});
  expect(hasTimedOut()).toBe(false);
});

test('logins, heartbeats, invalid requests and resent requests without a callback are not kept for a resend', async () => {
  const login = { account_id: 'a', server_id: 1, game_channel_id: 1, channel_id: 1, equipment_id: '', token: '' };
  // These three are made before there is a connection, and only the last of them is kept for it.
  net.request(LoginMsg.LoginProto, { ...login, node_server_id: 1 }, () => {});
  net.request(LoginMsg.HeartBeatProto, {}, () => {});
  net.request(BagMsg.ArrangeBagProto, {});
  const socket = connect();
  sendAgain();
  expect(socket.sent.map(({ id }) => id)).toEqual([BagMsg.ArrangeBagProto]);
  net.request(LoginMsg.LoginProto, { ...login, node_server_id: 1 }, () => {});
  // The count must be a whole number, so 1.5 makes the request invalid: it is neither sent nor
  // stored.
  net.request(BagMsg.SaleGoodsProto, { id: 1, num: 1.5 }, () => {});
  expect(socket.sent.map(({ id }) => id)).toEqual([BagMsg.ArrangeBagProto, LoginMsg.LoginProto]);
  await vi.advanceTimersByTimeAsync(20_000);
  expect(net.timerOutList).toEqual({});
});

test('a guarded request is dropped only while one that it repeats is in flight', () => {
  const socket = connect();
  // Sends the values 1, 1 and 2 without any reply in between and returns how many went out.
  const sentBy = (send: (value: number) => void): number => {
    const before = socket.sent.length;
    for (const value of [1, 1, 2]) send(value);
    return socket.sent.length - before;
  };
  const callback = vi.fn();
  // The second kind drops only an equal request, so 1 and 2 go out. The third drops whatever
  // follows while one is in flight, even with another value.
  expect({
    plain: sentBy((id) => net.request(MoneyTreeMsg.info, { id }, callback)),
    once: sentBy((id) => net.request(MoneyTreeMsg.shake, { id }, callback)),
    exclusive: sentBy((times) => net.request(PrayMsg.pray, { times }, callback)),
  }).toEqual({ plain: 3, once: 2, exclusive: 1 });
  expect(callback).not.toHaveBeenCalled();
});

test.each<[string, (socket: TestSocket) => unknown]>([
  ['a refusal', (socket) => socket.receive(MoneyTreeMsg.shake, socket.sent[0]!.reqId, { res: { result: 6 } })],
  ['a time-out', () => vi.advanceTimersByTime(10_000)],
  ['a new connection', connect],
])('a guarded request can be sent again after %s, and is then sent only once', (_, end) => {
  const shake = (): void => net.request(MoneyTreeMsg.shake, { id: 1 }, () => {});
  const socket = connect();
  shake();
  end(socket);
  // Forgets the first request, or whatever the new connection has sent, so that only the repeat is
  // counted.
  TestSocket.last.sent.length = 0;
  shake();
  // The empty list shows that the repeat took the place of the timed-out request instead of
  // standing beside it.
  expect([TestSocket.last.sent.length, net.timerOutList]).toEqual([1, {}]);
});

test('taps during an outage become one request, whose reply goes to the last of them', async () => {
  const callbacks = [vi.fn(), vi.fn(), vi.fn()];
  const cut = connect();
  for (const callback of callbacks) {
    // The first tap is sent before the line is cut. The other two come during the outage, and each
    // takes over from the one before.
    net.request(MoneyTreeMsg.shake, { id: 1 }, callback);
    cut.close();
    await vi.advanceTimersByTimeAsync(0);
  }
  const socket = connect();
  sendAgain();
  // The server may have done it before the line was cut, and knows it by its first id.
  expect(socket.sent).toEqual(cut.sent);
  socket.receive(MoneyTreeMsg.shake, socket.sent[0]!.reqId, {});
  expect(callbacks.map(({ mock }) => mock.calls.length)).toEqual([0, 0, 1]);
});

test('an identity request that times out is logged without name and card', () => {
  const logged = vi.spyOn(ELog, 'e');
  connect();
  net.request(IdentityMsg.register, { name: '张三', card: '110101199003070011' }, () => {});
  vi.advanceTimersByTime(10_000);
  // Without this, the next check would also pass if nothing had been logged.
  expect(logged).toHaveBeenCalled();
  expect(JSON.stringify(logged.mock.calls)).not.toMatch(/张三|110101/);
});

test('a dropped repeat reports no time-out', async () => {
  // requestInTime sends through the global manager, so that has to be the module under test.
  m.netMgr = net;
  const tip = vi.spyOn(D2TweenEffectUtil, 'showTipsDownToUp').mockReturnValue();
  const socket = connect();
  // The second call is dropped as a repeat, which cancels its timer but leaves its promise
  // pending. Awaiting it would hang the test.
  for (let taps = 0; taps < 2; taps++) void requestInTime(MoneyTreeMsg.shake, { id: 1 }, () => {});
  socket.receive(MoneyTreeMsg.shake, socket.sent[0]!.reqId, {});
  // Twice the limit of 10 s, so a timer that was still running would have shown its tip.
  await vi.advanceTimersByTimeAsync(20_000);
  expect(tip).not.toHaveBeenCalled();
});

test('listeners can be added and taken off while there is no connection', () => {
  const [kept, gone, late] = [vi.fn(), vi.fn(), vi.fn()];
  connect();
  net.on(LoginMsg.HeartBeatProto, kept);
  net.on(LoginMsg.HeartBeatProto, gone);
  net.getNet().disconnect();
  // Listeners are held apart from the socket, so this removal and the addition below take effect
  // on the next connection.
  net.off(LoginMsg.HeartBeatProto, gone);
  net.on(LoginMsg.HeartBeatProto, late);
  connect().receive(LoginMsg.HeartBeatProto, 0, { interval: 1 });
  expect([kept, gone, late].map((listener) => listener.mock.calls.length)).toEqual([1, 0, 1]);
});
