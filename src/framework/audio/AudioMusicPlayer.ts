/*
 * Holds a single music channel together with the name last passed to play(), and leaves the
 * playback itself to services.sound. The static signals announce start, stop and completion to
 * listeners that don't know the instance. stop() forgets both fields, so the next play() of the
 * same name starts afresh.
 */
import { type Channel, Signal, services } from '#engine';
import { AudioType } from './AudioType';

/** Plays one piece of music at a time. */
export class AudioMusicPlayer {
  static readonly onAudioStart = new Signal<[type: AudioType, name: string]>();
  static readonly onAudioStop = new Signal<[type: AudioType, name: string]>();
  static readonly onAudioComplete = new Signal<[type: AudioType, name: string]>();

  private current = '';
  private channel: Channel | null = null;

  constructor(
    private readonly pathOf: (name: string) => string,
    volume: number,
  ) {
    this.setVolume(volume);
  }

  /** Does not restart music that is already playing, unless `force` is set. */
  play(name: string, loop = true, force = false, onComplete?: () => void): Channel | null {
    // Null here means that nothing new was started. A channel that has ended still counts, since
    // stop() alone clears the field; a caller that wants it restarted passes `force`.
    if (name === this.current && !force && this.channel) return null;
    this.current = name;
    return this.playSound(name, loop, onComplete);
  }

  playSound(name: string, loop = true, onComplete?: () => void): Channel | null {
    AudioMusicPlayer.onAudioStart.dispatch(AudioType.BG, name);
    this.channel = services.sound.playMusic(this.pathOf(name), loop ? 0 : 1, () => {
      onComplete?.();
      AudioMusicPlayer.onAudioComplete.dispatch(AudioType.BG, name);
    });
    return this.channel;
  }

  /** Returns whether any music was playing. */
  stop(): boolean {
    // Copied first, because the fields are cleared before the stop signal sends the old name.
    const { channel, current } = this;
    this.channel = null;
    this.current = '';
    if (!channel) return false;
    channel.stop();
    AudioMusicPlayer.onAudioStop.dispatch(AudioType.BG, current);
    return true;
  }

  setVolume(volume: number): void {
    services.sound.musicVolume = volume;
  }

  getCurrSoundChannel(): Channel | null {
    return this.channel;
  }
}
