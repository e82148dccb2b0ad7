import { existsSync, readFileSync } from 'node:fs';
import { setImmediate as nextTurn } from 'node:timers/promises';
import { memoize, pick } from 'es-toolkit';
import { onTestFinished, vi } from 'vitest';
import { services, stage, Timer, timer } from '#engine';
import { runCommand } from '#server/features/gm/commands';
import { restore } from '#server/saves/snapshot';
import { startTestServer } from '#server/testServer';
import { EFuncOpenType } from '#src/Bus/FuncOpen/FuncOpenCache';
import { dataFileOf, type FixtureRows } from '#src/config/fixture';
import { gmOrderOf } from '#src/config/gmLine';
import { readTables } from '#src/config/tableSet';
import { EGFApp } from '#src/framework/app/EGFApp';
import { AudioMgr } from '#src/framework/audio/AudioMgr';
import { EnvMgr } from '#src/framework/env/EnvMgr';
import { GEventMgr } from '#src/framework/events/GEventMgr';
import { LoginModule } from '#src/framework/login/LoginModule';
import { NetModule } from '#src/framework/network/NetModule';
import { QvPlatformAdapter } from '#src/framework/platform/QvPlatformAdapter';
import { ScreenModule } from '#src/framework/platform/ScreenModule';
import { ResMgr } from '#src/framework/res/ResMgr';
import { PreLoad } from '#src/framework/startup/PreLoad';
import { Alarms } from '#src/framework/time/Alarms';
import { DateUtil } from '#src/framework/time/DateUtil';
import { RuntimeMgr } from '#src/framework/time/RuntimeMgr';
import { ServerTime } from '#src/framework/time/ServerTime';
import { Handlers } from '#src/framework/util/Handlers';
import type { Draft, Replies } from '#src/proto';
import { LUEMgr } from '#src/ui/effects/LUEMgr';
import { GLayerMgr } from '#src/ui/layers/GLayerMgr';
import { LayerType } from '#src/ui/layers/LayerType';
import { LUIMgr } from '#src/ui/manager/LUIMgr';
import { LPoolMgr } from '#src/ui/pool/LPoolMgr';
import { LD3SkinMgr } from '#src/ui/skin/LD3SkinMgr';
import { LSkinMgr } from '#src/ui/skin/LSkinMgr';
import { frame } from '#src/ui/testUi';
import { D2TweenEffectUtil } from '#src/ui/tips/D2TweenEffectUtil';
import { Toast } from '#src/ui/tips/Toast';
import { AppMain } from './AppMain';
import './ModuleList';
import './SceneRuntimeConfig';
import { TestLine } from './testLine';
import { fakeStorage } from './testStorage';

export { pass, press, pressDetailButton, tapCell, textsOf } from '#src/ui/testScreens';

/** Members that replace those of the real managers. */
export type Overrides = { readonly [Name in keyof Modules]?: Partial<Modules[Name]> };

export type Client = Awaited<ReturnType<typeof openClient>>;

const textOf = memoize((file: string) => (existsSync(file) ? readFileSync(file, 'utf8') : undefined));
const read = (url: string) =>
  (/\.(json|scene|prefab)$/.test(url) ? JSON.parse(textOf(`public/${url}`) ?? 'null') : null) ?? undefined;
const nothing = (): void => {};

/** Makes shared data read-only, so that no client can change it for the next one. */
function freeze<Value>(value: Value): Value {
  if (typeof value === 'object' && value !== null && !Object.isFrozen(value)) {
    Object.freeze(value);
    Object.values(value).forEach(freeze);
  }
  return value;
}

/** All clients of a process share the pack's tables, since reading them takes longer than most tests. */
const packTables = memoize(() => {
  const tables = readTables(read('cfgs/jsonData.json'));
  for (const { rows } of Object.values(tables)) rows.forEach(freeze);
  return Object.freeze(tables);
});
const mapOf = memoize((id: number) => freeze(read(`map/map_${id}.json`)));

/** Replaces members of managers, getters included. A manager that is not loaded here consists of its overrides. */
export function override(overrides: Overrides): void {
  for (const [name, members] of Object.entries(overrides)) {
    const manager: object = Reflect.get(m, name) ?? {};
    Reflect.set(m, name, Object.defineProperties(manager, Object.getOwnPropertyDescriptors(members)));
  }
}

/** Like `openClient`, but stops before the login, with the server chosen and nobody on it. */
export async function startClient(
  rows: FixtureRows = {},
  overrides: Overrides = {},
  allowsGm = false,
  account_id = 'ann',
) {
  const pack = packTables();
  const replaced = Object.keys(rows) as (keyof FixtureRows)[];
  const tables = replaced.length > 0 ? { ...pack, ...pick(readTables(dataFileOf(rows)), replaced) } : pack;
  const server = await startTestServer({}, { tables, maps: mapOf, allowsGm });
  const line = new TestLine(server.game.gmKey);
  const timeouts = vi.spyOn(globalThis, 'setTimeout');
  const stored = fakeStorage();
  vi.stubGlobal('WebSocket', line.Socket);
  const showTip = vi.spyOn(D2TweenEffectUtil, 'showTipsDownToUp').mockClear().mockReturnValue();
  const toast = vi.spyOn(Toast, 'Show').mockClear().mockReturnValue();
  const addProperty = vi.spyOn(Toast, 'addProperty').mockClear().mockReturnValue();

  const ids = { id: 1, server_id: 1, game_channel_id: 1, channel_id: 1 };
  const openPage = async (): Promise<void> => {
    loadManagers();
    m.st.table = tables;
    override(overrides);
    await app.boot();
    override({ login: { account_id, enterSevId: 1 } });
    m.login.curServer = { ...ids, name: '', status: 1, sorting: 1, host: '127.0.0.1', port: String(server.port) };
  };
  await openPage();
  onTestFinished(async () => {
    line.close();
    await nextTurn();
    m.uiMgr.allUIHide();
    Object.assign(timer, new Timer());
    // A reconnect that goes on, for example, would disturb the next client of this process.
    for (const { value } of timeouts.mock.results) clearTimeout(value);
    timeouts.mockRestore();
  });

  return { server, line, stored, showTip, toast, addProperty, openPage };
}

/**
 * Starts every real manager and a local server, and logs in the new player "安安" (account "ann"). Both ends use the
 * real pack, in which `rows` replace whole tables. Files load at once, nothing is drawn, no scene is entered, and engine
 * time moves only with `pass`. Everything is closed when the test ends. `commands` are GM lines that run before the login;
 * with any, the player may use the GM panel too.
 */
export async function openClient(rows: FixtureRows = {}, overrides: Overrides = {}, commands: readonly string[] = []) {
  const page = await startClient(rows, overrides, commands.length > 0);
  const other = await page.server.enter('ann', '安安');
  other.socket.close();
  return enter(page, 'ann', commands);
}

/** Like `openClient`, but goes on with the player of a saved game, who was last online at that time. */
export async function openSavedClient(save: string, account: string, now: number) {
  const page = await startClient({}, {}, false, account);
  const { clock, game } = page.server;
  restore(game, save);
  // The game's clock may be ahead of the machine's.
  clock.now = now - game.counters.clockAhead;
  return enter(page, account);
}

async function enter(page: Awaited<ReturnType<typeof startClient>>, account: string, commands: readonly string[] = []) {
  const { server, line, stored, showTip, toast, addProperty } = page;
  const world = server.game.worlds.get(1)!;
  const player = world.playerOfAccount(account)!;
  for (const command of commands) runCommand(player, gmOrderOf(command));
  const logIn = async (): Promise<void> => {
    await new Promise(m.YMain.connectSvr);
    await new Promise((done) => m.YMain.loginSvr(false, done));
    await line.idle();
    frame(0);
    await line.idle();
    line.forget();
  };
  await logIn();
  for (const spy of [showTip, toast, addProperty]) spy.mockClear();

  return {
    server,
    world,
    /** The server's side of the player. */
    player,
    line,
    /** The contents of `localStorage`. */
    stored,
    showTip,
    toast,
    addProperty,
    /** Reloads the page: the player logs in anew, and nothing of the client's state is left. */
    async reload(): Promise<void> {
      line.close();
      m.uiMgr.allUIHide();
      Object.assign(timer, new Timer());
      await page.openPage();
      await logIn();
    },
    /** Waits until every request has its reply, including requests triggered by those replies. */
    idle: () => line.idle(),
    /** Returns the texts of the floating tips since the last call. */
    tips: () => showTip.mock.calls.splice(0).map(([text]) => text),
    /** Opens functions on the client, by their rows of `cfg_uiview`, whatever their conditions are. */
    async unlock(...viewIds: ViewId[]): Promise<void> {
      for (const id of viewIds) {
        m.funcOpen.cache.setOpen(id, true, EFuncOpenType.Cfg);
        m.YMain.set_is_open(id, true);
      }
      await line.idle();
    },
    /** Runs a GM command line such as "get_item 200102 5" and waits for its pushes. */
    async gm(command: string): Promise<void> {
      runCommand(player, gmOrderOf(command));
      await line.idle();
    },
    /** Sends a push from the server and waits until the client has dealt with it. */
    async push<Id extends keyof Replies>(id: Id, body: Draft<Replies[Id]>): Promise<void> {
      player.push(id, body);
      await line.idle();
    },
  };
}

/** Like `openClient`, with the developed player: five heroes, all tasks and stages done, and plenty of everything. */
export const openDevelopedClient = (rows: FixtureRows = {}, overrides: Overrides = {}) =>
  openClient(rows, overrides, ['develop']);

/** Loads the managers of both programs. What needs a browser or begins the start-up sequence is switched off. */
function loadManagers(): void {
  for (const name of Object.keys(m)) Reflect.deleteProperty(m, name);
  resetClock();
  stage.offAll();
  stage.removeChildren();
  stage.size(750, 1334);
  services.sceneFiles = { get: (path) => read(`${path}.scene`) };
  globalThis.app = new EGFApp(m);
  const managers = [EnvMgr, ScreenModule, RuntimeMgr, LUIMgr, LPoolMgr, GEventMgr, ResMgr, LSkinMgr, LD3SkinMgr];
  for (const type of managers) app.loadModule<object>(type);
  app.loadModule(GLayerMgr, LayerType);
  for (const type of [AudioMgr, LUEMgr, NetModule, LoginModule, PreLoad, QvPlatformAdapter])
    app.loadModule<object>(type);
  new AppMain().loadModules();
  const unstarted = { start: nothing, afterStart: nothing };
  override({
    rtMgr: unstarted,
    screen: { ...unstarted, changeScreenMode: nothing },
    preLoad: { ...unstarted, reload: vi.fn() },
    login: { ...unstarted, pushStepData: nothing },
    resMgr: {
      afterStart: nothing,
      filterResUrls: () => [],
      getRes: read,
    },
  });
}

/** Puts the clock back to its state on a new page, where the first login sets the day and so opens functions. */
function resetClock(): void {
  Object.assign(ServerTime.inst, { serOpenDay: 0, opened: undefined, date: 0 });
  ServerTime.serOpenDayChange.removeAll();
  const alarms = new Alarms(Date.now() / 1000);
  Object.assign(ServerTime, { isRunning: false, isKnown: false, ticks: Handlers.create(), alarms });
  Object.assign(DateUtil, { _serverTime: 0, firstOffset: undefined });
}
