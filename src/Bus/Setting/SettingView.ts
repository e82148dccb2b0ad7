/*
 * Connects the controls of the settings page to `setting_m`. `afterInit` gives each control a
 * callback that stores its setting, and `afterShow` sets the controls to the current state at
 * every opening. The sound switch and the two sliders depend on each other: muting moves both
 * sliders to 0 and remembers where they stood, and unmuting puts them back. `isFilling` keeps such
 * moves from being stored as the player's choice.
 */
import type { DisplayNode, HSlider } from '#engine';
import { CheckBoxComp } from '#src/Bus/Common/CheckBoxComp';
import { TriggleBoxComp } from '#src/Bus/Common/TriggleBoxComp';
import { ResConfig } from '#src/config/ResConfig';
import { CommonUtil } from '#src/framework/util/CommonUtil';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { SettingViewUI } from '#src/ui/scenes/Setting/SettingViewUI';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import type { SettingKey } from './SettingModule';

declare global {
  interface Views {
    SettingView: SettingView;
  }
}

const { common2 } = ResConfig.engineUIRes.atlas;

/**
 * Turns 0.7 into 70, limits larger values to 100 and turns NaN into 0.
 */
const toPercent = (volume: number): number => Math.min(100, Math.round(volume * 100)) || 0;

/** The settings screen. */
export class SettingView extends UIPanel<SettingViewUI> {
  static readonly _name = 'SettingView';
  static readonly ress = [...SettingViewUI.ress, common2];
  override layerType = LayerType.UseCommonTabViewLayer;
  override labelType = LabelType.Dynamic;

  /** The volumes to restore when the sound is unmuted. */
  private remembered = { music: 50, audio: 50 };
  /** True while code, not the player, is moving the sliders. */
  private isFilling = false;

  override afterInit(): void {
    this.ui = new SettingViewUI();
    const { ui } = this;
    EngineUtil.bindClickEvent(ui.btn_check, () => m.env.env.sdk?.checkAccount());
    this.bindVolume(ui.hslider_bg, 'music', 'BgVol');
    this.bindVolume(ui.hslider_effect, 'audio', 'EffectVol');
    switchOf(ui.audioSettingBox).checkCb = (isOn) => this.switchSound(isOn);
    // Makes a callback that stores the switch's new state under the given key.
    const store = (key: SettingKey) => (isOn: boolean) => m.setting_m.setCookie(key, isOn);
    switchOf(ui.effect_triggle_1).checkCb = store('frame');
    switchOf(ui.effect_triggle_2).checkCb = store('shadow');
    switchOf(ui.effect_triggle_4).checkCb = store('fullScreen');
    switchOf(ui.hideSettingBox).checkCb = (isOn) => this.hideAll(isOn);
    markOf(ui.check_hide_1).checkCb = store('screenPlayer');
    markOf(ui.check_hide_2).checkCb = store('screenTrack');
  }

  override afterShow(): void {
    const { ui } = this;
    const { setting_m, YMain, audioMgr } = m;
    ui.lab_server.text = YMain.curServer?.name ?? '';
    ui.lab_player.text = YMain.nickName;
    ui.lab_id.text = String(YMain.plyId);
    const hasSound = audioMgr.getSoundState();
    switchOf(ui.audioSettingBox).setTriggleShow(hasSound);
    // While the sound is off both sliders show 0, whatever volumes are set.
    this.moveSliders(
      hasSound ? toPercent(audioMgr.getBgVolume()) : 0,
      hasSound ? toPercent(audioMgr.getEffectVolume()) : 0,
    );
    if (!setting_m) return;
    switchOf(ui.effect_triggle_1).setTriggleShow(setting_m.highFrame);
    switchOf(ui.effect_triggle_2).setTriggleShow(setting_m.onShadow);
    switchOf(ui.effect_triggle_4).setTriggleShow(setting_m.fullScreen);
    switchOf(ui.hideSettingBox).setTriggleShow(setting_m.screenAll);
    markOf(ui.check_hide_1).setCheckShow(setting_m.screenPlayer);
    markOf(ui.check_hide_2).setCheckShow(setting_m.screenTrack);
  }

  override onClickMask(): void {
    m.common_tab.hideETabView();
  }

  /** `startKey` holds the volume for the start of the game, when the player is not known yet. */
  private bindVolume(slider: HSlider, key: 'music' | 'audio', startKey: string): void {
    slider.changeHandler = (value: number) => {
      // Setting a slider's value from code also calls this handler. Without the check, the zeros
      // shown for a muted sound would be stored as volumes.
      if (this.isFilling) return;
      // A volume picked while muted replaces the remembered one, so unmuting keeps it: a pick of
      // 80 stays 80 instead of going back to 50.
      if (!m.audioMgr.getSoundState()) this.remembered[key] = value;
      m.setting_m.setCookie(key, value);
      CommonUtil.setItem(startKey, String(value));
    };
  }

  private moveSliders(music: number, audio: number): void {
    this.isFilling = true;
    this.ui.hslider_bg.value = music;
    this.ui.hslider_effect.value = audio;
    this.isFilling = false;
  }

  private switchSound(isOn: boolean): void {
    const { hslider_bg, hslider_effect } = this.ui;
    // The positions must be read before the sliders move to 0, or the volumes to restore would be
    // lost.
    if (!isOn) this.remembered = { music: hslider_bg.value, audio: hslider_effect.value };
    const { music, audio } = isOn ? this.remembered : { music: 0, audio: 0 };
    this.moveSliders(music, audio);
    // `moveSliders` silences the slider handlers, so the volumes have to be stored here. For
    // `mute`, true means that the sound is on.
    m.setting_m.setCookie('mute', isOn);
    m.setting_m.setCookie('music', music);
    m.setting_m.setCookie('audio', audio);
  }

  private hideAll(isOn: boolean): void {
    const { check_hide_1, check_hide_2 } = this.ui;
    // Sets the common flag and both single ones. Changing one box later stores only that box's key
    // and leaves `screenAll` as it is.
    for (const key of ['screenAll', 'screenPlayer', 'screenTrack'] as const) m.setting_m.setCookie(key, isOn);
    // The boxes do not follow the stored values by themselves, so their marks are updated too.
    for (const box of [check_hide_1, check_hide_2]) markOf(box).setCheckShow(isOn);
  }
}

/**
 * Both helpers rely on the scene having the component on the given box; there is no fallback if it
 * is absent.
 */
const switchOf = (box: DisplayNode): TriggleBoxComp => box.getComponent(TriggleBoxComp)!;
const markOf = (box: DisplayNode): CheckBoxComp => box.getComponent(CheckBoxComp)!;
