/*
 * Keeps the player's settings in local storage and carries them out. `setCookie` writes a value
 * and then applies it, and `checkPlayerCache` applies all stored values at login, when the role
 * and server that form the keys are known. Both go through `apply`, which updates the flag behind
 * the getters and runs the setting's effect, if it has one. Once its function opens, the module
 * also adds the settings page.
 */
import { stage } from '#engine';
import { roleKey } from '#src/Bus/Common/roleKey';
import { onceOpened } from '#src/Bus/FuncOpen/whenOpen';
import { CameraFollowScript } from '#src/d3/CameraFollowScript';
import { Injectable, moduleInjector } from '#src/framework/app/inject';
import { Module } from '#src/framework/app/Module';
import { SoundPlayer } from '#src/framework/audio/SoundPlayer';
import { CommonUtil } from '#src/framework/util/CommonUtil';
import { addPage } from '#src/ui/tab/addPage';
import { SettingView } from './SettingView';

declare global {
  interface Modules {
    setting_m: SettingModule;
  }
}

/** Prefixes of the local storage keys. */
const settingKey = {
  mute: 'cookie_mute',
  audio: 'cookie_audio',
  music: 'cookie_music',
  frame: 'cookie_frame',
  shadow: 'cookie_shadow',
  fullScreen: 'cookie_full_screen',
  screenAll: 'cookie_screen_all',
  screenPlayer: 'cookie_screen_player',
  screenTrack: 'cookie_screen_track',
};
export type SettingKey = keyof typeof settingKey;

/** The order in which the settings are applied at login. */
const order: readonly SettingKey[] = [
  ...(['frame', 'shadow', 'fullScreen', 'audio', 'music', 'mute'] as const),
  ...(['screenAll', 'screenPlayer', 'screenTrack'] as const),
];

const VIEW_ID: ViewId = 400301;
const WINDOW = 'Setting';
const FRAME_RATE = { fast: 60, slow: 30 };

/** The player's settings, stored on this device for each role and server. */
@Injectable(moduleInjector)
export class SettingModule extends Module {
  static override readonly _name = 'setting_m';

  readonly settingKey = settingKey;
  /**
   * Shadows count as on until the settings are first applied; from then on storage decides.
   */
  private readonly on: Partial<Record<SettingKey, boolean>> = { shadow: true };

  override afterStart(): void {
    onceOpened(VIEW_ID, this.onFuncOpen, this);
  }

  // ── Current values ──

  /** Whether a model that the camera follows has a shadow. */
  get onShadow(): boolean {
    return this.on.shadow ?? false;
  }
  get highFrame(): boolean {
    return this.on.frame ?? false;
  }
  get fullScreen(): boolean {
    return this.on.fullScreen ?? false;
  }
  get screenAll(): boolean {
    return this.on.screenAll ?? false;
  }
  /** Whether other players are hidden. */
  get screenPlayer(): boolean {
    return this.on.screenPlayer ?? false;
  }
  /** Whether footprints are hidden. */
  get screenTrack(): boolean {
    return this.on.screenTrack ?? false;
  }

  // ── Storage ──

  /** Applies all settings. Call it after the login. */
  checkPlayerCache(): void {
    for (const key of order) this.apply(key);
  }

  /** Volumes are numbers up to 100. */
  setCookie(key: SettingKey, value: boolean | number): void {
    // Booleans become `1` or `0`. Both are non-empty strings, so a setting that was turned off
    // differs from one never stored.
    CommonUtil.setItem(nameOf(key), String(Number(value)));
    this.apply(key);
  }

  hasCookie(key: SettingKey): boolean {
    return Boolean(CommonUtil.getItem(nameOf(key)));
  }

  /** Returns false if nothing is stored. */
  getCookie(key: SettingKey): number | false {
    const stored = CommonUtil.getItem(nameOf(key));
    return stored ? Number(stored) : false;
  }

  private apply(key: SettingKey): void {
    const stored = this.getCookie(key);
    // `getCookie` gives false for a missing value but 0 for a stored "off", hence the strict
    // comparison. Only the frame rate is on when nothing is stored.
    const isOn = key === 'frame' && stored === false ? true : Boolean(stored);
    this.on[key] = isOn;
    // The flag is already set, so an effect that reads a getter sees the new value. A stored 70
    // gives volume 0.7, anything above 100 gives 1, and a missing value gives 0.
    this.effects[key]?.(isOn, Math.min(1, Number(stored) / 100));
  }

  private readonly effects: Partial<Record<SettingKey, (isOn: boolean, volume: number) => void>> = {
    // True means that the sound is on, despite the name of the key.
    mute: (isOn) => SoundPlayer.ins().setSoundState(isOn),
    audio: (_, volume) => SoundPlayer.ins().setEffectVolume(volume),
    music: (_, volume) => SoundPlayer.ins().setBgVolume(volume),
    frame: (isOn) => {
      stage.frameRate = isOn ? FRAME_RATE.fast : FRAME_RATE.slow;
    },
    shadow: (isOn) => {
      // Without a scene or camera script only the flag changes.
      const script = m.yd3Mgr.curSceneCtr?.getCamera()?.getComponent(CameraFollowScript);
      if (isOn) script?.shadowOpen();
      else script?.shadowClose();
    },
    fullScreen: (isOn) => m.screen.changeScreenMode(isOn),
    screenPlayer: () => m.ecsCtrl.refreshEntity(),
  };

  // ── The page ──

  readonly showSettingView = (): Promise<void> => m.common_tab.showETabViewByType(WINDOW, SettingView._name);
  readonly showRedot = (): boolean => false;

  private onFuncOpen(): void {
    addPage(SettingView, VIEW_ID, { window: WINDOW, dot: this.showRedot });
    // Full screen is chosen only while nothing is stored, so a player's "off" survives the next
    // start.
    if (m.screen.isNeedAutoScreen && !this.hasCookie('fullScreen')) this.setCookie('fullScreen', true);
  }
}

/**
 * The key needs the current role: player 7 on server `one` gets `cookie_frame7one`.
 */
const nameOf = (key: SettingKey): string => roleKey(settingKey[key]);
