/*
 * Sets up a player whose data, events and network are real while the windows and the platform are
 * mocks. `openPlayer` has to run first, because the other helpers work on the `m.login`,
 * `m.netMgr` and `m.YMain` that it creates. `connect`, `login` and `create` turn callbacks into
 * promises, and `push` delivers a message without a socket.
 */
import { vi } from 'vitest';
import { WebSocket } from 'ws';
import { RoleModule } from '#src/Bus/Role/RoleModule';
import { dataFileOf, type FixtureRows } from '#src/config/fixture';
import { Store } from '#src/config/Store';
import { readTables } from '#src/config/tableSet';
import { EnvMgr } from '#src/framework/env/EnvMgr';
import { GEventMgr } from '#src/framework/events/GEventMgr';
import { NetModule } from '#src/framework/network/NetModule';
import type { Draft, Replies } from '#src/proto';
import { D2TweenEffectUtil } from '#src/ui/tips/D2TweenEffectUtil';
import { YMainModule } from './YMainModule';

export const showTip = vi.spyOn(D2TweenEffectUtil, 'showTipsDownToUp').mockReturnValue();
export const app = { beforeLogin: vi.fn(), afterLogin: vi.fn() };

/** Managers around the player: real ones for data, events and network, the rest notes its calls. */
export function openPlayer(rows: FixtureRows = {}): void {
  vi.clearAllMocks();
  // `m` is emptied rather than replaced, so code that refers to it sees the new managers and none
  // left from an earlier test.
  for (const name of Object.keys(m)) Reflect.deleteProperty(m, name);
  vi.stubGlobal('WebSocket', WebSocket);
  const st = new Store();
  st.table = readTables(dataFileOf(rows));
  // All these values are built before the first is assigned, so the constructors can't find each
  // other on `m`. `afterStart` therefore waits until `m` is filled.
  Object.assign(m, {
    st,
    env: new EnvMgr(),
    gEventMgr: new GEventMgr(),
    netMgr: new NetModule(),
    login: { account_id: 'ann', pushStepData: vi.fn(), showLogin: vi.fn() },
    platform: { recordRole: vi.fn() },
    preLoad: { reload: vi.fn() },
    resMgr: { startGc: vi.fn() },
    uiMgr: {
      registUI: vi.fn(),
      showUI: vi.fn(async () => undefined),
      updateUI: vi.fn(),
      hideUI: vi.fn(),
      // Every window counts as closed.
      isShowing: () => false,
    },
    common_tips: { showTipsDialog: vi.fn() },
    maincity_m: { show: vi.fn(async () => undefined), getNewerEndTaskId: () => undefined },
    YMain: new YMainModule(app as never),
    role_m: new RoleModule(),
    active_m: { setHasGotNum: vi.fn(), onRecharge: vi.fn() },
  });
  m.netMgr.afterStart();
}

/** Chooses a server on this machine, as the login screen does. */
export function chooseServer(port: number, id = 1): void {
  const server = { id, server_id: id, name: '', status: 1, sorting: 1, game_channel_id: 1, channel_id: 1 };
  m.login.curServer = { ...server, host: '127.0.0.1', port: String(port) };
  m.login.enterSevId = id;
}

/**
 * A refusal resolves to false instead of rejecting. If the callback is never called, the promise
 * stays pending and the test runs into its timeout.
 */
export const connect = () => new Promise<boolean>((done) => m.YMain.connectSvr(done));
export const login = (isNew = false) => new Promise<boolean>((done) => m.YMain.loginSvr(isNew, done));
export const create = (name: string) => new Promise<boolean>((done) => m.YMain.createPlayer(name, 1, done));

/** What the server says unasked. */
export function push<Id extends keyof Replies>(id: Id, data: Draft<Replies[Id]>): void {
  // The event name is the id as a string, and `reqId` 0 marks a message that answers no request.
  m.netMgr
    .getNet()
    .getEventMgr()
    .event(String(id), { route: String(id), reqId: 0, data });
}
