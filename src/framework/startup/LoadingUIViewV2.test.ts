import { beforeEach, expect, test, vi } from 'vitest';
import { openAssets } from '#assets';
import { stage } from '#engine';
import { frame, openUi, type WaitingLoad } from '#src/ui/testUi';
import { ResMgr } from '../res/ResMgr';
import { setManagers } from '../testManagers';
import { LoadingUIViewV2 } from './LoadingUIViewV2';
import { PreLoad } from './PreLoad';

const scene = {
  type: 'view',
  props: {},
  children: [
    { type: 'image', var: 'bg', props: { name: 'bg' }, children: [] },
    { type: 'box', var: 'main_box', props: { name: 'main_box' }, children: [] },
    { type: 'label', var: 'txt_tips', props: {}, children: [] },
    { type: 'image', var: 'img_bar', props: {}, children: [] },
  ],
} as const;

let loads: WaitingLoad[];

beforeEach(() => {
  ({ loads } = openUi({ 'Scenes/loading/LoadingView': scene }));
  setManagers({ ueMgr: { hide: vi.fn() } });
});

async function show(): Promise<LoadingUIViewV2> {
  const opening = m.uiMgr.showUI(LoadingUIViewV2);
  loads.pop()?.finish();
  return (await opening)!;
}

test('the loading bar advances slowly without reports, never goes back, and closes the view when full', async () => {
  const view = await show();
  frame(1000);
  expect(view.ui.txt_tips.text).toBe('加载中... 10%');

  view.onUpdateUI({ progress: 0.6, resName: '加载版本' });
  frame(300);
  expect(view.ui.txt_tips.text).toBe('加载版本 40%');
  frame(1000);
  view.onUpdateUI({ progress: 0.2, resName: '加载版本' });
  frame(100);
  expect(view.ui.img_bar.fill).toBeCloseTo(0.6);

  const full = vi.fn();
  ResMgr.onLoadingAnimEnd.addOnce(full);
  view.onUpdateUI({ progress: 1 });
  frame(200);
  frame(1);
  expect(full).toHaveBeenCalledExactlyOnceWith(view);
  // This frame is still drawn with it, before what was loaded opens.
  expect(view.isShow()).toBe(true);
  await Promise.resolve();
  expect(view.isShow()).toBe(false);
});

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
  await vi.waitFor(() => {
    stage.update(1);
    expect(signIns).toHaveLength(1);
  });
  const entered = vi.fn();
  preLoad.loadSdk(entered, false);
  expect(loadSubPkg).not.toHaveBeenCalled();
  signIns[1]!();
  signIns[0]!();
  expect([entered.mock.calls.length, loadSubPkg.mock.calls.length]).toEqual([1, 1]);
  await vi.waitFor(() => expect(m.manifest.loadManifest).toHaveBeenCalled());
});
