import preloadSounds from '#data/preloadSounds.json';
import { type Channel, NodeEvent, services, stage } from '#engine';
import { Module } from '../app/Module';
import { isDesktopBrowser } from '../platform/device';
import { getItem, setItem } from '../util/storage';
import { AudioEffectPlayer } from './AudioEffectPlayer';
import { AudioMusicPlayer } from './AudioMusicPlayer';

declare global {
  interface Modules {
    audioMgr: AudioMgr;
  }
}

const FIRST_VOLUME = 0.5;
/** Local storage key of the master switch. */
const SWITCH = 'AudioOneKey';

const limit = (volume: number): number => Math.min(1, Math.max(0, volume));

/** Plays music and effects by name. Each has its own switch and volume; `soundState` is the master switch. */
export class AudioMgr extends Module {
  static override readonly _name = 'audioMgr';

  effectOn = true;
  private soundState = true;
  private bgOn = true;
  private bgVolume = FIRST_VOLUME;
  private effectVolume = FIRST_VOLUME;
  /** The current music, tracked even while music is switched off. */
  private curBgName = 'music_loading';
  private audioPath = 'res/audio/';
  private readonly isPc = isDesktopBrowser();
  private readonly bg = new AudioMusicPlayer((name) => this.format(name), FIRST_VOLUME);
  readonly effect = new AudioEffectPlayer((name) => this.format(name), FIRST_VOLUME);

  constructor() {
    super();
    services.sound.muted = true;
  }

  /** Browsers allow sound only after the player has touched the page. */
  init(): void {
    this.checkAudioCache();
    stage.off(NodeEvent.CLICK, this, this.onFirstClick).once(NodeEvent.CLICK, this, this.onFirstClick);
    stage.off(NodeEvent.CLICK, this, this.retryMusic).on(NodeEvent.CLICK, this, this.retryMusic);
    stage.off(NodeEvent.VISIBILITY, this, this.onVisibility).on(NodeEvent.VISIBILITY, this, this.onVisibility);
  }

  // ── Files ──

  /** Returns the path of a sound's file for this device. */
  format(name: string): string {
    return this.isPc ? this.formatBg(name) : `${this.audioPath}App/${name}.wav`;
  }

  formatBg(name: string): string {
    return `${this.audioPath}Pc/${name}.mp3`;
  }

  setPath(path: string): void {
    this.audioPath = path;
  }

  /** Preloads the sounds of the character creation. */
  preload(): void {
    services.sound.preload(preloadSounds.map((name) => this.format(name)));
  }

  // ── Music ──

  playBGM(name: string, loop = true, force = false, onComplete?: () => void): Channel | null {
    this.curBgName = name;
    return this.bgOn ? this.bg.play(name, loop, force, onComplete) : null;
  }

  /** Loops the named music, unless it is already playing. */
  playBg(name: string): void {
    const channel = this.bg.getCurrSoundChannel();
    if (name === this.curBgName && channel && !channel.stopped) return;
    this.curBgName = name;
    if (this.bgOn && this.soundState) this.bg.play(name, true, true);
  }

  stopBg(): void {
    this.bg.stop();
  }

  // ── Effects ──

  playSound(name: string, loop = false, onComplete?: () => void): Channel | null {
    return this.effectOn ? this.effect.play(name, loop, onComplete) : null;
  }

  clearSameLoopChannel(name: string): void {
    this.effect.clearSameLoopChannel(name);
  }

  // ── Switches and volumes ──

  setEffectOn(isOn: boolean): void {
    this.effectOn = isOn;
    if (!isOn) services.sound.stopAll();
  }

  setBgOn(isOn: boolean): void {
    this.bgOn = isOn;
    if (!isOn) this.bg.stop();
    else if (this.curBgName) this.playBg(this.curBgName);
  }

  setSoundState(isOn: boolean): void {
    this.soundState = isOn;
    // The login page has no player yet, so it goes by the last choice on this device.
    setItem(SWITCH, isOn ? '1' : '0');
    this.handleSound(isOn);
  }

  handleSound(isOn: boolean): void {
    this.setBgOn(isOn);
    this.setEffectOn(isOn);
  }

  /** `state` is "1" for on. Ignored while the master switch is off. */
  setSound(state: string): void {
    if (this.soundState) this.handleSound(state === '1');
  }

  setBgVolume(volume: number): void {
    this.bgVolume = limit(volume);
    this.bg.setVolume(this.bgVolume);
  }

  setEffectVolume(volume: number): void {
    this.effectVolume = limit(volume);
    this.effect.setVolume(this.effectVolume);
  }

  getBgOn = (): boolean => this.bgOn;
  getBgVolume = (): number => this.bgVolume;
  getEffectVolume = (): number => this.effectVolume;
  getSoundState = (): boolean => this.soundState;
  getCurBGMName = (): string => this.curBgName;
  getCurBGMChannel = (): Channel | null => this.bg.getCurrSoundChannel();
  getCurEffectChannel = (): Channel | null => this.effect.curChannel;

  /** Restores the switch and the volumes from local storage. */
  checkAudioCache(): void {
    const state = getItem(SWITCH);
    const isOn = state ? Number(state) !== 0 : this.soundState;
    // Switching on what is on already would load the music.
    if (isOn !== this.soundState) this.setSoundState(isOn);
    else setItem(SWITCH, isOn ? '1' : '0');
    this.restoreVolume('BgVol', this.bgVolume, (volume) => this.setBgVolume(volume));
    this.restoreVolume('EffectVol', this.effectVolume, (volume) => this.setEffectVolume(volume));
  }

  /** Volumes are stored as percentages. */
  private restoreVolume(key: string, current: number, set: (volume: number) => void): void {
    const stored = getItem(key);
    if (!stored) return;
    if (Number(stored) >= 0) set(Number(stored) / 100);
    else setItem(key, String(Math.round(current * 100)));
  }

  private onVisibility(isVisible: boolean): void {
    services.sound[isVisible ? 'resume' : 'pause']();
  }

  /** Music whose download has failed would otherwise be missing until the next map. */
  private retryMusic(): void {
    if (this.getCurBGMChannel()?.stopped) this.playBg(this.curBgName);
  }

  private onFirstClick(): void {
    services.sound.muted = false;
    if (this.curBgName) this.playBGM(this.curBgName);
  }
}
