/*
 * Runs the login, role creation and reconnect of a whole client against a test server over real
 * sockets. Before each test a new client starts with its dialogs and the city scene mocked. A test
 * then usually opens the server, connects, logs in, and disturbs the connection to watch what the
 * page does by itself. Time comes from two sources: `passSeconds` fakes the timeouts behind the
 * pauses between attempts, while `timer.update` moves the engine's own timer, on which the probes
 * run.
 */
import { setImmediate as nextTurn } from 'node:timers/promises';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { set, stage, timer } from '#engine';
import type { Session } from '#server/net/Session';
import { startTestServer } from '#server/testServer';
import { MainViewState } from '#src/Bus/MainView/mainTypes';
import { LOGIN_END_EVENT, ONLINE_EVENT } from '#src/framework/events/playerEvents';
import { SocketEventType } from '#src/framework/network/WebSkNet';
import { type Client, override, startClient } from '#src/game/testClient';
import { LoginMsg, ShopMsg, StageMsg } from '#src/proto';

let server: Client['server'];
let showTip: Client['showTip'];

beforeEach(async () => {
  // The release of this page. One test below starts a server with the release "new" to make the
  // two differ.
  vi.stubGlobal('releaseId', 'old');
  ({ server, showTip } = await startClient({
    cfg_error: [
      { id: 4, errorMsg: '账号已在其他设备登录' },
      { id: 10, errorMsg: '名字已被使用' },
    ],
  }));
  // These spies still call the real steps and only count them.
  for (const step of ['beforeLogin', 'afterLogin'] as const) vi.spyOn(app, step);
  vi.spyOn(m.login, 'pushStepData');
  // No dialog opens in these tests. They read the recorded configuration and press a button by
  // calling its `cb`.
  vi.spyOn(m.common_tips, 'showTipsDialog').mockResolvedValue();
  vi.spyOn(m.maincity_m, 'show').mockResolvedValue(undefined);
});

afterEach(() => {
  // The stage outlives a test. Left hidden, it would make the reconnects of the next test wait.
  stage.isVisible = true;
});

/**
 * Affects the next attempt to connect and not an open connection. Tests choose port 1 to make
 * connecting fail.
 */
const chooseServer = (port: number) => set(m.login.curServer!, { port: String(port) });
/**
 * This and the next two helpers turn a callback into a promise of its result, so a failure shows
 * as false and not as a rejection.
 */
const connect = () => new Promise<boolean>((done) => m.YMain.connectSvr(done));
const login = (isNew = false) => new Promise<boolean>((done) => m.YMain.loginSvr(isNew, done));
const create = (name: string) => new Promise<boolean>((done) => m.YMain.createPlayer(name, 1, done));

/** With `nickname`, the account already has a role on the server. */
async function openServer(nickname?: string) {
  // Entering with a name creates the role. The socket is closed at once, so that the page under
  // test is later the only device on the account.
  if (nickname) (await server.enter('ann', nickname)).socket.close();
  // Looked up anew at each call, because the player and its session exist only once the page has
  // logged in.
  const player = () => server.game.worlds.get(1)!.playerOfAccount('ann')!;
  // `cut` closes the connection from the server's side, whereas `disconnect()` in other tests
  // closes it from the page's side.
  return { ...server, player, cut: () => (player().client as Session).close() };
}

/**
 * Waits for the next close event, so it has to be called before that event arrives, in the same
 * turn as `cut`.
 */
const closed = () => new Promise((done) => m.netMgr.getNet().onSkEvent(SocketEventType.ON_CLOSE, done, true));

/** Lets the attempts to reconnect and the pauses between them pass. */
async function passSeconds(seconds: number): Promise<void> {
  // Only timeouts are faked. Sockets and `performance.now()` stay real, so the limits that
  // `Reconnect` measures with that clock hardly advance here, and the number of attempts is what
  // ends a series.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  for (let tenths = 0; tenths < 10 * seconds; tenths++) {
    // Before each step of 100 ms the event loop turns ten times, which lets real socket traffic
    // and promises catch up. Ten seconds are thus 100 steps with 1000 turns.
    for (let turns = 0; turns < 10; turns++) await nextTurn();
    vi.advanceTimersByTime(100);
  }
  vi.useRealTimers();
}

test("the login fills the player's data, and ends with the first scene", async () => {
  await openServer('安安');
  expect([await connect(), await login()]).toEqual([true, true]);
  const { YMain, role_m } = m;
  expect([YMain.nickName, YMain.isNewPlayer(), YMain.coinItems.length, YMain.plyLv]).toEqual(['安安', false, 7, 1]);
  expect([...YMain.hp_perc]).toEqual([[role_m.getRoleByIndex(0)?.h_id, 1]]);
  // The interval isn't set yet when the login resolves, so the test waits for it.
  await vi.waitFor(() => expect(YMain.heartBeatTime).toBe(31_500));
  expect(app.afterLogin).toHaveBeenCalledOnce();

  const onEnd = vi.fn();
  m.gEventMgr.on(LOGIN_END_EVENT, onEnd);
  // A login alone doesn't end the login phase. That takes the first scene.
  expect(YMain.isLoginEnd).toBe(false);
  await YMain.showScene();
  expect([YMain.isLoginEnd, onEnd.mock.calls.length]).toEqual([true, 1]);
  expect(m.maincity_m.show).toHaveBeenCalledOnce();
});

test('an account without a role can log in, create a role and log in with it', async () => {
  const { enter } = await openServer();
  // Another account takes this name, so that the first creation below is refused with error 10.
  await enter('bob', '贝贝');
  await connect();
  expect([await login(), m.YMain.isNewPlayer(), m.YMain.plyId]).toEqual([true, true, 0]);
  expect(await create('贝贝')).toBe(false);
  expect(showTip.mock.lastCall?.[0]).toContain('名字已被使用');
  expect(await create('安安')).toBe(true);
  expect([await login(true), m.YMain.nickName, m.YMain.isNewPlayer()]).toEqual([true, '安安', true]);
});

test('a player whose role another device has made meanwhile goes on with that one', async () => {
  await openServer();
  await connect();
  await login();
  (await server.enter('ann', '贝贝')).socket.close();
  // Creation reports success although the name wasn't used: the account has a role, which the next
  // login loads.
  expect(await create('安安')).toBe(true);
  await login(true);
  expect(m.YMain.nickName).toBe('贝贝');
});

test('connecting again adds no second listeners', async () => {
  const { player } = await openServer('安安');
  await connect();
  await connect();
  await login();
  const changed = vi.fn();
  m.YMain.coinItemChange.add(changed);
  player().push(LoginMsg.unpdateCurrentProto, { asset: [{ asset_type: 1, asset_num: 77 }] });
  await vi.waitFor(() => expect(m.YMain.Diamond).toBe(77));
  // With listeners added twice, the single push would have been counted twice.
  expect([changed.mock.calls.length, vi.mocked(app.beforeLogin).mock.calls.length]).toEqual([1, 1]);
});

test.each([
  ['', '服务器host为空'],
  ['127.0.0.1', '连接服务器失败'],
])('the host "%s" fails with "%s"', async (host, text) => {
  chooseServer(1);
  set(m.login.curServer!, { host });
  expect(await connect()).toBe(false);
  expect(showTip).toHaveBeenCalledWith(text, 30, true);
});

test('a lost connection comes back by itself, with the open requests and the heartbeat', async () => {
  const { cut } = await openServer('安安');
  await connect();
  await login();
  await m.YMain.showScene();
  const onReply = vi.fn();
  cut();
  await closed();
  // Sent while the connection is down, so the reply can come only after the reconnect has resent
  // the request.
  m.netMgr.request(StageMsg.GetCurBattleIdProto, { id: 1 }, onReply);

  // Set up after the first login, so the interval found below belongs to the heartbeat that starts
  // after the reconnect.
  const beat = vi.spyOn(timer, 'loop');
  await vi.waitFor(() => expect(onReply).toHaveBeenCalledOnce());
  await vi.waitFor(() => expect(beat.mock.calls.map(([ms]) => ms)).toContain(31_500));
  expect(m.common_tips.showTipsDialog).not.toHaveBeenCalled();
  expect(app.afterLogin).toHaveBeenCalledOnce();
  expect(m.netMgr.timerOutList).toEqual({});
});

test('a hidden page waits, and reconnects when the player looks at it again', async () => {
  await openServer('安安');
  await connect();
  await login();
  const connectNet = vi.spyOn(m.netMgr, 'connectNet');
  // Hidden before the connection is lost, so that `restore` waits for the page to become visible
  // before its first attempt.
  stage.isVisible = false;
  m.netMgr.getNet().disconnect();
  // Far longer than the pauses of a whole series, which add up to 7 seconds.
  await passSeconds(60);
  expect(connectNet).not.toHaveBeenCalled();
  stage.isVisible = true;
  await vi.waitFor(() => expect(m.netMgr.isConnected).toBe(true));
  expect(m.common_tips.showTipsDialog).not.toHaveBeenCalled();
});

test('after four failed attempts the player is asked, and the answer or a new network starts over', async () => {
  const { port, cut } = await openServer('安安');
  await connect();
  await login();
  const showDialog = vi.mocked(m.common_tips.showTipsDialog);
  const closeDialog = vi.spyOn(m.common_tips, 'closeTipsDialog');
  const connectNet = vi.spyOn(m.netMgr, 'connectNet');
  chooseServer(1);
  cut();
  // Covers the pauses of 0, 1, 2 and 4 seconds with time to spare.
  await passSeconds(10);
  expect([connectNet.mock.calls.length, showDialog.mock.calls.length]).toEqual([4, 1]);
  // The retry button sets the count of attempts back to 0, so four more follow and the total
  // becomes 8, with a second dialog.
  showDialog.mock.lastCall?.[0].cancelBtn?.cb?.();
  await passSeconds(10);
  expect([connectNet.mock.calls.length, showDialog.mock.calls.length]).toEqual([8, 2]);

  chooseServer(port);
  // The open dialog listens for this event. The restart closes it, and the last check compares the
  // very configuration that was shown.
  m.gEventMgr.event(ONLINE_EVENT);
  await vi.waitFor(() => expect(m.netMgr.isConnected).toBe(true));
  expect(closeDialog).toHaveBeenLastCalledWith(showDialog.mock.lastCall?.[0]);
});

test('a page comes back by itself however long the server was away', async () => {
  const { cut } = await openServer('安安');
  await connect();
  await login();
  const closeDialog = vi.spyOn(m.common_tips, 'closeTipsDialog');
  const { WebSocket } = globalThis;
  vi.stubGlobal(
    'WebSocket',
    class extends WebSocket {
      /**
       * Ignores the address it is given and dials port 1, so that attempts and probes fail while
       * the chosen server stays the same.
       */
      constructor() {
        super('ws://127.0.0.1:1');
      }
    },
  );
  cut();
  await passSeconds(10);
  const dialog = vi.mocked(m.common_tips.showTipsDialog).mock.lastCall?.[0];
  // One probe interval. This probe fails, so the dialog must stay open without a call to close it.
  timer.update(5000);
  await passSeconds(1);
  expect([dialog?.cancelBtn?.btnName, closeDialog.mock.calls]).toEqual(['尝试重连', []]);

  vi.stubGlobal('WebSocket', WebSocket);
  // The second probe reaches the server, and that restarts the reconnect without the player.
  timer.update(5000);
  await vi.waitFor(() => expect(m.netMgr.isConnected).toBe(true));
  expect(closeDialog).toHaveBeenLastCalledWith(dialog);
});

test('a page does not take its account back from another device by itself', async () => {
  const { enter } = await openServer('安安');
  await connect();
  await login();
  await enter('ann');
  const showDialog = vi.mocked(m.common_tips.showTipsDialog);
  await vi.waitFor(() => expect(showDialog).toHaveBeenCalledOnce());
  expect(showDialog.mock.lastCall?.[0].content).toBe('账号已在其他设备登录');
  // After an ordinary loss, becoming visible again would start a reconnect. After a dismissal
  // `showNetCloseTips` returns before it adds that listener.
  for (const isVisible of [false, true]) stage.isVisible = isVisible;
  await passSeconds(5);
  expect(m.netMgr.isConnected).toBe(false);
  // The player's own choice clears the dismissal, so this time the page may take the account back.
  showDialog.mock.lastCall?.[0].cancelBtn?.cb?.();
  await vi.waitFor(() => expect(m.netMgr.isConnected).toBe(true));
});

test('on the login screen a lost connection is not restored', async () => {
  await openServer();
  await connect();
  m.login.account_id = '';
  expect(await login()).toBe(false);
  const connectNet = vi.spyOn(m.netMgr, 'connectNet');
  // The failed login has left nothing to restore, so `onClosed` returns without an attempt or a
  // dialog.
  m.netMgr.getNet().disconnect();
  await passSeconds(1);
  expect([connectNet.mock.calls, vi.mocked(m.common_tips.showTipsDialog).mock.calls]).toEqual([[], []]);
});

test("a server without the player's role asks for a new login", async () => {
  await openServer('安安');
  await connect();
  await login();
  m.netMgr.getNet().disconnect();
  // A fresh server has no role for the account, while the page still holds the `plyId` of its
  // earlier login.
  const { port } = await startTestServer();
  chooseServer(port);
  await vi.waitFor(() => expect(m.common_tips.showTipsDialog).toHaveBeenCalled());
  // The comparison would fail if there were a `cancelBtn`: trying again can't bring the role back.
  expect(m.common_tips.showTipsDialog).toHaveBeenLastCalledWith({
    content: '服务器上已没有该角色，请重新登录',
    needsAnswer: true,
    sureBtn: expect.objectContaining({ btnName: '重新登录' }),
  });
});

test('a page of another release buys nothing after the restart, and the player can only reload it', async () => {
  vi.stubGlobal('offerRetry', vi.fn());
  await openServer('安安');
  await connect();
  await login();
  const next = await startTestServer({}, undefined, () => 'new');
  // The role exists on the new server too, so a missing role can't be the reason for the dialog.
  (await next.enter('ann', '安安')).socket.close();
  const buy = vi.spyOn(next.game.st, 'getMakertGenensData');
  chooseServer(next.port);
  m.netMgr.getNet().disconnect();
  // Asked for while disconnected, so it would be sent on a resume. `restore` returns before that
  // when the page is outdated.
  m.netMgr.request(ShopMsg.CS_SHOP_BUY_CARGO, { id: 1, value: 1 });
  const showDialog = vi.mocked(m.common_tips.showTipsDialog);
  await vi.waitFor(() => expect(showDialog).toHaveBeenCalled());
  await passSeconds(60);
  const buttons = showDialog.mock.calls.map(([{ sureBtn, cancelBtn }]) => [sureBtn?.btnName, cancelBtn]);
  expect([buttons, buy.mock.calls, m.netMgr.isConnected]).toEqual([[['刷新', undefined]], [], false]);
});

test('a login that was lost with its connection completes after the reconnect', async () => {
  await openServer('安安');
  await connect();
  // Not awaited, so that the connection breaks while the login is under way. The same promise must
  // then be settled by the login after the reconnect.
  const waiting = login();
  m.netMgr.getNet().disconnect();
  expect(await waiting).toBe(true);
});

test.each([
  ['', false],
  ['安安', true],
])('a role creation without a reply is settled by the next login, with the role "%s": %s', async (nickname, isMade) => {
  await openServer(nickname);
  await connect();
  // Swallows the next request, which is the creation, so no reply to it ever comes.
  vi.spyOn(m.netMgr, 'request').mockImplementationOnce(() => {});
  const waiting = create('安安');
  await login();
  expect(await waiting).toBe(isMade);
});

test('a running fight resumes with the first scene, and after that with each login', async () => {
  await openServer('安安');
  const main_m = { showNoneMainView: vi.fn(async () => {}) };
  override({ main_m });
  await connect();
  m.YMain.isReconnect = true;
  await login();
  // The login only remembers the fight. `showScene` opens it, and the login after that opens it a
  // second time.
  expect(main_m.showNoneMainView).not.toHaveBeenCalled();
  await m.YMain.showScene();
  await login();
  expect(main_m.showNoneMainView).toHaveBeenCalledTimes(2);
  expect(m.maincity_m.show).not.toHaveBeenCalled();

  // The flag isn't set again after this connect, so the count stays at 2.
  await connect();
  await login();
  expect(main_m.showNoneMainView, 'the fight is over').toHaveBeenCalledTimes(2);
});

test.each([
  ['goes on with it after a lost connection', false],
  ['is loaded anew if another device has begun the next one', true],
])('a page that plays a fight %s', async (_, isReplaced) => {
  await openServer('安安');
  override({ main_m: { curViewState: MainViewState.NONE, showNoneMainView: async () => {} } });
  await connect();
  await login();
  await m.YMain.showScene();
  // Another device enters the account after this page has shown its scene, which makes the fight
  // on the page out of date.
  if (isReplaced) (await server.enter('ann')).socket.close();
  await connect();
  m.YMain.isReconnect = true;
  await login();
  expect(m.preLoad.reload).toHaveBeenCalledTimes(isReplaced ? 1 : 0);
});

test('a first scene that fails is loaded again when the player closes the dialog', async () => {
  const show = vi.mocked(m.maincity_m.show);
  // The first call gives false and the second throws. The third falls back to the mock from
  // `beforeEach`, whose undefined counts as success, hence three calls.
  show.mockResolvedValueOnce(false).mockRejectedValueOnce(new Error('no map'));
  vi.mocked(m.common_tips.showTipsDialog).mockImplementation(async ({ onClose }) => {
    expect(m.YMain.isLoginEnd).toBe(false);
    // Closing the dialog is what starts the next try, so the mock closes it at once.
    onClose?.();
  });
  await m.YMain.showScene();
  expect([show.mock.calls.length, m.YMain.isLoginEnd]).toEqual([3, true]);
});
