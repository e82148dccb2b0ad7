import { Howl, Howler } from 'howler';
import { extensionOf, loader } from '#assets';
import type { Channel, Sound } from '#engine';

/** The audio device, which Howler opens for the first sound. */
const context = (): AudioContext | null => Howler.ctx;

/** One sound being played, or waiting for its data. */
class HowlChannel implements Channel {
  stopped = false;
  /** Undefined while the data loads. */
  private id: number | undefined;
  private loopsLeft: number;

  constructor(
    readonly howl: Howl,
    private readonly loops: number,
    private level: number,
    private readonly done: (() => void) | undefined,
    private readonly onEnd: (channel: HowlChannel) => void,
  ) {
    this.loopsLeft = loops;
    if (howl.state() === 'loaded') this.start();
    else howl.once('load', () => this.start()).once('loaderror', () => this.stop());
  }

  get volume(): number {
    return this.level;
  }
  set volume(volume: number) {
    this.level = volume;
    if (this.id !== undefined) this.howl.volume(volume, this.id);
  }

  stop(): void {
    if (this.stopped) return;
    if (this.id !== undefined) this.howl.stop(this.id);
    this.end();
  }

  private start(): void {
    if (this.stopped) return;
    const { howl } = this;
    this.id = howl.play();
    howl.loop(this.loops === 0, this.id);
    howl.volume(this.level, this.id);
    howl.on('end', this.next, this.id);
  }

  private readonly next = (): void => {
    if (this.stopped || this.loopsLeft === 0) return;
    this.loopsLeft--;
    if (this.loopsLeft > 0) {
      this.howl.play(this.id);
      return;
    }
    this.end();
    this.done?.();
  };

  private end(): void {
    this.stopped = true;
    this.howl.off('end', this.next, this.id);
    this.onEnd(this);
  }
}

/**
 * Plays one music track at a time and any number of effects. A sound that is still loading plays once it has loaded.
 */
export class HowlerSound implements Sound {
  private readonly howls = new Map<string, Howl>();
  private readonly effects = new Set<HowlChannel>();
  private music: HowlChannel | null = null;
  private isMuted = false;
  private isPaused = false;
  private musicLevel = 1;
  private effectLevel = 1;

  constructor() {
    // A phone may refuse to wake the audio device until the player taps.
    for (const tap of ['touchend', 'mouseup']) addEventListener(tap, () => this.wake(), true);
  }

  get muted(): boolean {
    return this.isMuted;
  }
  set muted(muted: boolean) {
    this.isMuted = muted;
    // Howler's first call opens the audio device, which is slow, so avoid it until there is a sound.
    if (this.howls.size > 0) Howler.mute(muted);
  }

  get musicVolume(): number {
    return this.musicLevel;
  }
  set musicVolume(volume: number) {
    this.musicLevel = volume;
    if (this.music) this.music.volume = volume;
  }

  get effectVolume(): number {
    return this.effectLevel;
  }
  set effectVolume(volume: number) {
    this.effectLevel = volume;
    for (const channel of this.effects) channel.volume = volume;
  }

  playMusic(path: string, loops = 0, done?: () => void): Channel {
    this.stopMusic();
    this.music = this.play(path, loops, this.musicLevel, done, (channel) => {
      if (this.music === channel) this.music = null;
    });
    this.wake();
    return this.music;
  }

  playSound(path: string, loops = 1, done?: () => void): Channel {
    const channel = this.play(path, loops, this.effectLevel, done, (ended) => this.effects.delete(ended));
    this.effects.add(channel);
    this.wake();
    return channel;
  }

  /** Stops all effects but not the music. */
  stopAll(): void {
    for (const channel of this.effects) channel.stop();
  }

  stopSound(path: string): void {
    const howl = this.howls.get(path);
    for (const channel of this.effects) if (channel.howl === howl) channel.stop();
    if (howl && this.music?.howl === howl) this.stopMusic();
  }

  stopMusic(): void {
    this.music?.stop();
  }

  pause(): void {
    this.isPaused = true;
    void context()?.suspend();
  }

  resume(): void {
    this.isPaused = false;
    this.wake();
  }

  preload(paths: readonly string[]): void {
    for (const path of paths) this.howlOf(path);
  }

  /** Resumes the audio device after a pause, unless nothing is playing: the player may have switched the sound off. */
  private wake(): void {
    const device = context();
    const isPlaying = this.music !== null || this.effects.size > 0;
    if (device && isPlaying && !this.isPaused && device.state !== 'running') device.resume().catch(() => {});
  }

  private play(
    path: string,
    loops: number,
    volume: number,
    done: (() => void) | undefined,
    onEnd: (channel: HowlChannel) => void,
  ): HowlChannel {
    return new HowlChannel(this.howlOf(path), loops, volume, done, onEnd);
  }

  private howlOf(path: string): Howl {
    let howl = this.howls.get(path);
    if (!howl) {
      // A file that failed to load is requested again next time.
      const forget = () => void this.howls.delete(path);
      if (this.howls.size === 0) Howler.mute(this.isMuted);
      const url = loader.urlOf(path);
      howl = new Howl({ src: [url], format: [extensionOf(url)], onloaderror: forget });
      this.howls.set(path, howl);
    }
    return howl;
  }
}
