/*
 * Checks that overlapping sign-in attempts let the start-up go on once. The platform stub stores
 * the callback of each attempt instead of calling it, so the test decides which attempt succeeds
 * and when. The other managers are stubs that answer at once or do nothing, apart from a real
 * `ResMgr`.
 */
import { expect, test, vi } from 'vitest';
import { openAssets } from '#assets';
import { stage } from '#engine';
import { ResMgr } from '../res/ResMgr';
import { setManagers } from '../testManagers';
import { PreLoad } from './PreLoad';

test('a sign-in that succeeds only when it is repeated continues the start-up once', async () => {
  openAssets({
    text: async () => '{"frames":[]}',
    bytes: async () => new ArrayBuffer(1),
    image: async () => ({ width: 1, height: 1 }),
    freeImage: () => {},
  });
  const signIns: (() => void)[] = [];
  const loadSubPkg = vi.fn();
  setManagers({
    platform: { init: vi.fn(), startup: (done: () => void) => signIns.push(done) },
    uiMgr: { loadUIAsync: vi.fn() },
    audioMgr: { init: vi.fn() },
    manifest: { loadManifest: vi.fn() },
    env: { pubVer: '', pubTime: '', isEnv: () => false, postOpenId: vi.fn(), hideEnvLoading: vi.fn(), loadSubPkg },
    login: {
      isViewShow: true,
      pushStepData: vi.fn(),
      loadLoginUI: (done: () => void) => done(),
      showLogin: (done: () => void) => done(),
      reqHistServerList: (done: () => void) => done(),
    },
  });
  m.resMgr = new ResMgr();
  const preLoad = new PreLoad();
  preLoad.afterStart();
  // The first attempt is made only after some asynchronous work, so frames are run until its
  // callback arrives.
  await vi.waitFor(() => {
    stage.update(1);
    expect(signIns).toHaveLength(1);
  });
  const entered = vi.fn();
  // Starts a second attempt while the first is unanswered; its callback becomes `signIns[1]`.
  preLoad.loadSdk(entered, false);
  expect(loadSubPkg).not.toHaveBeenCalled();
  signIns[1]!();
  expect(loadSubPkg).toHaveBeenCalledOnce();
  // The first attempt answers late, after the second has succeeded, and both counts must stay at
  // 1.
  signIns[0]!();
  expect([entered.mock.calls.length, loadSubPkg.mock.calls.length]).toEqual([1, 1]);
  await vi.waitFor(() => expect(m.manifest.loadManifest).toHaveBeenCalled());
});
