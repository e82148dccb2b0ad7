/*
 * Checks that settings are stored per role and server, applied again at login and kept in step
 * with the sliders. Each test starts with empty storage for player 7 on server `one`, and reads
 * the effects from mocked audio and screen objects and from the engine's frame rate.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { stage } from '#engine';
import { TriggleBoxComp } from '#src/Bus/Common/TriggleBoxComp';
import { type Client, openClient, override } from '#src/game/testClient';
import { SettingModule } from './SettingModule';
import { SettingView } from './SettingView';

const audioMgr = { setSoundState: vi.fn(), setEffectVolume: vi.fn(), setBgVolume: vi.fn() };
const screen = { isNeedAutoScreen: true, changeScreenMode: vi.fn() };

let setting: SettingModule;

let client: Client;

beforeEach(async () => {
  client = await openClient({}, { audioMgr, ecsCtrl: { refreshEntity: vi.fn() } });
  override({ screen, YMain: { plyId: 7, gameServerIP: 'one' } });
  client.stored.clear();
  setting = m.setting_m;
  // Brings the settings in line with the emptied storage. The calls this makes are then cleared so
  // that tests count only their own.
  setting.checkPlayerCache();
  vi.clearAllMocks();
});

afterEach(() => {
  // The stage outlives a test, and one of them lowers its rate to 30.
  stage.frameRate = 60;
});

test('a new role has the default settings', () => {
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
  expect(client.stored).toEqual(
    new Map([
      ['cookie_frame7one', '0'],
      ['cookie_music7one', '70'],
    ]),
  );
  expect([stage.frameRate, setting.highFrame]).toEqual([30, false]);
  expect(audioMgr.setBgVolume).toHaveBeenLastCalledWith(0.7);
  // Another server means another key, so nothing is stored: the rate returns to its default and
  // the volume reads false.
  override({ YMain: { gameServerIP: 'two' } });
  setting.checkPlayerCache();
  expect([stage.frameRate, setting.getCookie('music')]).toEqual([60, false]);
});

test("a slider's volume is still there after the next login", async () => {
  const { ui } = (await m.uiMgr.showUI(SettingView))!;
  ui.hslider_bg.value = 70;
  // Drops the call made by the slider, so the expected one must come from the login.
  audioMgr.setBgVolume.mockClear();
  setting.checkPlayerCache();
  expect(audioMgr.setBgVolume).toHaveBeenLastCalledWith(0.7);
});

test('a volume chosen while the sound is off holds when it is switched on', async () => {
  override({ audioMgr: { ...audioMgr, getSoundState: () => false } });
  const { ui } = (await m.uiMgr.showUI(SettingView))!;
  ui.hslider_bg.value = 80;
  ui.audioSettingBox.getComponent(TriggleBoxComp)!.setTriggle(true);
  // The effect slider was never touched and gets the initial 50.
  expect([ui.hslider_bg.value, ui.hslider_effect.value]).toEqual([80, 50]);
});

test('a phone starts in full screen unless the player has turned that off', () => {
  // Simulate a restart of the game.
  const open = () => {
    SettingModule.prototype.afterStart.call(setting);
    m.gEventMgr.event('onFuncOpen', { view_id: 400301 });
  };
  open();
  expect([setting.fullScreen, setting.getCookie('fullScreen')]).toEqual([true, 1]);
  // Stored as `0`, which still counts as a choice, so opening again changes nothing.
  setting.setCookie('fullScreen', false);
  open();
  expect(setting.fullScreen).toBe(false);
  expect(screen.changeScreenMode.mock.calls.flat()).toEqual([true, false]);
});
