import { type Channel, Signal, services } from '#engine';
import { AudioType } from './AudioType';

/** Effects requested within this time after another one are skipped. */
const BURST_MS = 100;
/** Played at every tap. It must not swallow the sound of the window that the tap opens. */
const TAP = 'effect_ui_click';

/** Plays short sounds, several at a time. Looping sounds are tracked by file, so that none plays twice. */
export class AudioEffectPlayer {
  static readonly onAudioStart = new Signal<[type: AudioType, name: string]>();
  static readonly onAudioComplete = new Signal<[type: AudioType, name: string]>();

  private last: Channel | null = null;
  private lastPlayTime = Number.NEGATIVE_INFINITY;
  private readonly loops = new Map<string, Channel>();

  constructor(
    private readonly pathOf: (name: string) => string,
    volume: number,
  ) {
    this.setVolume(volume);
  }

  /** Returns the sound's channel, or the previous channel if this sound was skipped. */
  play(name: string, loop = false, onComplete?: () => void): Channel | null {
    if (!this.playCheck(name)) return this.last;
    AudioEffectPlayer.onAudioStart.dispatch(AudioType.EFFECT, name);
    this.clearSameLoopChannel(name);
    const path = this.pathOf(name);
    const channel = services.sound.playSound(path, loop ? 0 : 1, () => {
      onComplete?.();
      AudioEffectPlayer.onAudioComplete.dispatch(AudioType.EFFECT, name);
    });
    if (!channel) return null;
    this.last = channel;
    if (loop) this.loops.set(path, channel);
    return channel;
  }

  clearSameLoopChannel(name: string): void {
    const path = this.pathOf(name);
    const loop = this.loops.get(path);
    if (!loop) return;
    services.sound.stopSound(path);
    loop.stop();
    this.loops.delete(path);
  }

  setVolume(volume: number): void {
    services.sound.effectVolume = volume;
  }

  get curChannel(): Channel | null {
    return this.last;
  }

  private playCheck(name: string): boolean {
    const now = Date.now();
    const past = now - this.lastPlayTime;
    // A clock that was set back must not keep the game silent.
    if (past >= 0 && past < BURST_MS) return false;
    if (name !== TAP) this.lastPlayTime = now;
    return true;
  }
}
