import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { stage } from '#engine';
import { GEventMgr } from '#src/framework/events/GEventMgr';
import { SettingModule } from './SettingModule';

const stored = new Map<string, string>();
const audioMgr = { setSoundState: vi.fn(), setEffectVolume: vi.fn(), setBgVolume: vi.fn() };
const screen = { isNeedAutoScreen: true, changeScreenMode: vi.fn() };
const player = { plyId: 7, gameServerIP: 'one' };
let setting: SettingModule;

beforeEach(() => {
  vi.clearAllMocks();
  stored.clear();
  Object.assign(player, { plyId: 7, gameServerIP: 'one' });
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => stored.get(key) ?? null,
    setItem: (key: string, value: string) => void stored.set(key, value),
  });
  Object.assign(m, {
    audioMgr,
    screen,
    YMain: player,
    gEventMgr: new GEventMgr(),
    st: { getLanguage: () => '设置' },
    common_tab: { registETabBtn: vi.fn() },
    ecsCtrl: { refreshEntity: vi.fn() },
  });
  setting = new SettingModule();
  setting.afterStart();
});

afterEach(() => {
  vi.unstubAllGlobals();
  stage.frameRate = 60;
});

test('a new role has what nobody has set', () => {
  setting.checkPlayerCache();
  const { highFrame, onShadow, fullScreen, screenAll, screenPlayer, screenTrack } = setting;
  expect([highFrame, onShadow, fullScreen, screenAll, screenPlayer, screenTrack]).toEqual([
    true,
    false,
    false,
    false,
    false,
    false,
  ]);
  expect(audioMgr.setSoundState).toHaveBeenLastCalledWith(false);
  expect(audioMgr.setBgVolume).toHaveBeenLastCalledWith(0);
});

test('every role keeps its own settings on every server', () => {
  setting.setCookie('frame', false);
  setting.setCookie('music', 70);
  expect(stored).toEqual(
    new Map([
      ['cookie_frame7one', '0'],
      ['cookie_music7one', '70'],
    ]),
  );
  expect([stage.frameRate, setting.highFrame]).toEqual([30, false]);
  expect(audioMgr.setBgVolume).toHaveBeenLastCalledWith(0.7);
  player.gameServerIP = 'two';
  setting.checkPlayerCache();
  expect([stage.frameRate, setting.getCookie('music')]).toEqual([60, false]);
});

test('a phone fills its screen unless the player has said otherwise', () => {
  const open = () => m.gEventMgr.event('onFuncOpen', { view_id: 400301 });
  open();
  expect([setting.fullScreen, setting.getCookie('fullScreen')]).toEqual([true, 1]);
  setting.setCookie('fullScreen', false);
  open();
  expect(setting.fullScreen).toBe(false);
  expect(screen.changeScreenMode.mock.calls.flat()).toEqual([true, false]);
});
