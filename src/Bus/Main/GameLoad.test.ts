/*
 * Runs the start-up steps of `GameLoad` one by one, with the connection, login, loading screen and
 * role creation replaced by fakes. A test queues login results in `logins`, passes `stepDone`
 * callbacks to the steps and reads from `ended` which of them have finished and in what order.
 * These arrays, `goCreateRole` and `load` are shared and are reset before each test. The last
 * tests check which map, models and resource groups are chosen for loading.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { override, startClient } from '#src/game/testClient';
import { GameLoad } from './GameLoad';

type Done = (isFine: boolean) => void;

/** Queued login results: a role id, 0 for an account without a role, or a refusal. */
const logins: (number | 'refused')[] = [];
const ended: string[] = [];
const goCreateRole = vi.fn<(order: number, done?: () => void, onLogin?: () => void) => void>();
let load: GameLoad;

const stepDone = (name: string) => () => ended.push(name);

beforeEach(async () => {
  await startClient({
    cfg_hero: [
      { id: 1, model_id: 1 },
      { id: 2, model_id: 2 },
    ],
    cfg_mode: [
      { id: 1, url: 'a.lh' },
      { id: 2, url: 'b.lh' },
    ],
    cfg_instanceplot: [200009, 200010].map((id) => ({ id, map_afk: 7, boss: [[9, 1]] })),
    cfg_monster: [{ id: 9, profession: 2 }],
    cfg_uiview: [{ id: 390501, func_id: 3 }, { id: 390502 }],
    cfg_functionopen: [{ id: 3, lvl_num: [2, 30] }],
  });
  logins.length = ended.length = 0;
  goCreateRole.mockClear();
  const YMain = {
    isNew: false,
    isNewPlayer: () => YMain.isNew,
    connectSvr: (done: Done) => done(true),
    async loginSvr(_: boolean, done: Done) {
      const login = logins.shift()!;
      if (login === 'refused') {
        done(false);
        return;
      }
      // The id must be set before `done` runs, because the callback after a role creation reads it
      // to tell whether the role exists.
      m.YMain.plyId = login;
      // Once an account has logged in without a role it stays new, even when a later login returns
      // a role id.
      YMain.isNew ||= login === 0;
      done(true);
    },
    showScene: vi.fn(async () => {}),
  };
  // The functions refer to the local object, so they share `isNew` although the override doesn't
  // contain it.
  const { isNewPlayer, connectSvr, loginSvr, showScene } = YMain;
  override({
    YMain: { isNewPlayer, connectSvr, loginSvr, showScene },
    login: { enterSevId: undefined, showLogin: vi.fn() },
    env: { isBanshu: true },
    role_m: { goCreateRole: goCreateRole as never },
    preLoad: {
      showLoading: vi.fn(),
      hideLoading: vi.fn(),
      isShowLoading: vi.fn(),
      resetProcess: vi.fn(),
      updateLoading: vi.fn(),
    },
    manifest: { getGroupUrls: (name: string) => [name], addFreeLoadUrls: vi.fn() },
    ecsCtrl: { initECS: vi.fn() },
  });
  const team = [1, 2].map((clasId) => ({ clasId, skill_items: [], p_skill_items: [] }));
  vi.spyOn(m.ecsCtrl, 'getSelfTeamCfg').mockResolvedValue(team as never);
  load = new GameLoad();
});

test('after a refused login the player can enter again, and the login step ends once', () => {
  logins.push('refused', 5);
  // No server has been entered yet, so the step only keeps its callback, and the login waits for
  // the calls below.
  load.connectServer(() => load.loginServer(stepDone('login')));
  expect(ended).toEqual([]);
  m.login.enterSevId = 1;
  // This login takes 'refused' from the queue. The login screen opens and a new login attempt
  // becomes the callback for the next connection, which then takes the 5.
  load.connectServer();
  expect([ended, vi.mocked(m.login.showLogin).mock.calls.length]).toEqual([[], 1]);
  load.connectServer();
  expect(ended).toEqual(['login']);
});

test('a server that was entered early is connected when the start-up reaches that step', () => {
  m.login.enterSevId = 1;
  // Without a callback from the start-up there is nothing to continue with, so this call shows the
  // loading screen but doesn't connect.
  load.connectServer();
  expect(m.preLoad.showLoading).toHaveBeenCalledOnce();
  load.connectServer(stepDone('connect'));
  expect(ended).toEqual(['connect']);
});

/** Starts a new account, with all steps waiting for its role. */
async function startNewAccount() {
  logins.push(0);
  load.loginServer(stepDone('login'));
  load.createRole(stepDone('create'));
  await load.loadHero(stepDone('heroes'));
  await load.showScene(stepDone('scene'));
  // `createRole` ends at once because `isBanshu` is set. The heroes and the scene have no role
  // yet, so both steps return early and keep their callbacks for when it exists.
  expect(ended).toEqual(['login', 'create']);
}

test('in the review build the role can be created after everything else has loaded', async () => {
  await startNewAccount();
  const [, done, onLogin] = goCreateRole.mock.lastCall!;
  // The role id is still 0 at this point, so the attempt to load the heroes does nothing. They
  // load after `done`, which finds id 5.
  onLogin?.();
  m.YMain.plyId = 5;
  done?.();
  // The heroes and the scene load side by side, so the order in which they end is not fixed and
  // the names are sorted.
  await vi.waitFor(() => expect(ended.slice(2).sort()).toEqual(['heroes', 'scene']));
  expect(m.YMain.showScene).toHaveBeenCalledOnce();
});

test('the role creation does not begin without its files, which the player can load again', async () => {
  const offerRetry = vi.fn<(retry: () => void) => void>();
  vi.stubGlobal('offerRetry', offerRetry);
  const loadWhole = vi.fn(async () => false);
  override({ resMgr: { loadWhole }, YMain: { isNewPlayer: () => true } });
  void load.loadCreateRole(stepDone('files'));
  await vi.waitFor(() => expect(offerRetry).toHaveBeenCalledOnce());
  // A failed load leaves the step open. Only the retry handed to `offerRetry` can end it, once the
  // files are there.
  expect(ended).toEqual([]);
  loadWhole.mockResolvedValue(true);
  offerRetry.mock.lastCall![0]();
  await vi.waitFor(() => expect(ended).toEqual(['files']));
});

test('a created role whose login fails is logged in again, not created again', async () => {
  await startNewAccount();
  logins.push('refused', 5);
  // The creation ends while the role id is still 0, which makes the game log in to find out
  // whether the role exists. That login is refused, and entering the server again repeats the
  // login rather than the creation.
  goCreateRole.mock.lastCall![1]?.();
  expect(m.login.showLogin).toHaveBeenCalledOnce();
  m.login.enterSevId = 1;
  load.connectServer();
  await vi.waitFor(() => expect(ended).toHaveLength(4));
  expect(goCreateRole).toHaveBeenCalledOnce();
});

test('the role creation opens again if the account still has no role', async () => {
  await startNewAccount();
  // The login works but returns no role id, so creating again cannot produce a second role.
  logins.push(0);
  goCreateRole.mock.lastCall![1]?.();
  expect(goCreateRole).toHaveBeenCalledTimes(2);
});

test.each([
  [200009, 15],
  [200010, 0],
  [0, 0],
])('stage %i preloads the story %i', async (stageId, storyId) => {
  override({ battle_m: { GetBattleId: async () => {}, getCurBattleId: () => stageId } });
  expect(await load.getPreLoadMapId()).toEqual({ mapId: stageId ? 7 : 401001, stageId, storyId });
  // Boss 9 of the stage has profession 2, which leads to the model `b.lh`. Stage 0 has no row and
  // therefore no monsters.
  expect(load.getPreCopyMonsterRes(stageId)).toEqual(stageId ? ['d3Res/d3Models/b.lh'] : []);
});

test('only the leader is loaded for the main city', async () => {
  // `loadScene` normally sets this private field. `Object.assign` sets it without running that
  // step or failing the type check.
  Object.assign(load, { firstMapId: 401001 });
  expect(await load.getPreLoadHeroResUrl()).toEqual(['d3Res/d3Models/a.lh']);
  Object.assign(load, { firstMapId: 7 });
  expect(await load.getPreLoadHeroResUrl()).toHaveLength(2);
});

test('resource groups are loaded in the order in which their views unlock', () => {
  const names = ['bag_390501', 'x_390502', 'createRole', 'y_1', 'scene'];
  // `createRole` and `scene` go first. `x_390502` has no function to unlock and `y_1` has no view
  // row, so both keep their given order, and `bag_390501` comes last because function 3 has an
  // unlock condition.
  expect(load.sortFreeGoup(names)).toEqual(['createRole', 'scene', 'x_390502', 'y_1', 'bag_390501']);
});
