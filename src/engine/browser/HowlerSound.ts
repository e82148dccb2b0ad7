import { Howl, Howler } from 'howler';
import { extensionOf, LoaderEvent, loader } from '#assets';
import type { Channel, Sound } from '#engine';
import { download } from './download';

/** The audio device, which Howler opens for the first sound. */
const context = (): AudioContext | null => Howler.ctx;

/** Resolves when no other file is being loaded. */
const freeLine = (): Promise<void> =>
  new Promise((done) => {
    const look = (running: number): void => {
      if (running > 0) return;
      loader.off(LoaderEvent.RUNNING, null, look);
      done();
    };
    loader.on(LoaderEvent.RUNNING, null, look);
    look(loader.running);
  });

/** One sound being played, or waiting for its data. */
class HowlChannel implements Channel {
  stopped = false;
  /** Both are undefined while the data loads. */
  private howl: Howl | undefined;
  private id: number | undefined;
  private loopsLeft: number;

  constructor(
    readonly path: string,
    data: Promise<Howl>,
    private readonly loops: number,
    private level: number,
    private readonly done: (() => void) | undefined,
    private readonly onEnd: (channel: HowlChannel) => void,
  ) {
    this.loopsLeft = loops;
    data.then(
      (howl) => this.start(howl),
      () => this.stop(),
    );
  }

  get isLoading(): boolean {
    return !this.stopped && !this.howl;
  }

  get volume(): number {
    return this.level;
  }
  set volume(volume: number) {
    this.level = volume;
    if (this.id !== undefined) this.howl?.volume(volume, this.id);
  }

  stop(): void {
    if (this.stopped) return;
    this.howl?.stop(this.id);
    this.end();
  }

  private start(howl: Howl): void {
    if (this.stopped) return;
    this.howl = howl;
    // While the audio device wakes up, Howler would apply a volume that is set after `play` only once the sound is heard.
    howl.volume(this.level);
    this.id = howl.play();
    howl.loop(this.loops === 0, this.id);
    howl.volume(this.level, this.id);
    howl.on('end', this.next, this.id);
  }

  private readonly next = (): void => {
    if (this.stopped || this.loopsLeft === 0) return;
    this.loopsLeft--;
    if (this.loopsLeft > 0) {
      this.howl?.play(this.id);
      return;
    }
    this.end();
    this.done?.();
  };

  private end(): void {
    this.stopped = true;
    this.howl?.off('end', this.next, this.id);
    this.onEnd(this);
  }
}

/** An effect that takes longer to load is left out: what it belongs to may be gone from the screen. */
const LATEST_MS = 2000;

/**
 * Plays one music track at a time and any number of effects. A sound that is still loading plays once it has loaded.
 * Effects of a hidden page are left out, or all of them would start when the player returns.
 */
export class HowlerSound implements Sound {
  private readonly howls = new Map<string, Promise<Howl>>();
  private readonly effects = new Set<HowlChannel>();
  private music: HowlChannel | null = null;
  private isMuted = false;
  private isPaused = false;
  private musicLevel = 1;
  private effectLevel = 1;

  constructor() {
    // Howler would replace an audio device of 48 kHz, as iPhones have, once the first file has loaded. The new one would
    // be silent until the next tap.
    Object.assign(Howler, { _mobileUnloaded: true });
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
    this.music = new HowlChannel(path, this.musicOf(path), loops, this.musicLevel, done, (channel) => {
      if (this.music === channel) this.music = null;
    });
    this.wake();
    return this.music;
  }

  playSound(path: string, loops = 1, done?: () => void): Channel | null {
    if (this.isPaused && loops > 0) return null;
    // Otherwise all that were requested while the file loads would start at once.
    for (const channel of this.effects) if (channel.path === path && channel.isLoading) channel.stop();
    const data = loops > 0 ? this.soon(path) : this.howlOf(path);
    const channel = new HowlChannel(path, data, loops, this.effectLevel, done, (ended) => this.effects.delete(ended));
    this.effects.add(channel);
    this.wake();
    return channel;
  }

  /** Stops all effects but not the music. */
  stopAll(): void {
    for (const channel of this.effects) channel.stop();
  }

  stopSound(path: string): void {
    for (const channel of this.effects) if (channel.path === path) channel.stop();
    if (this.music?.path === path) this.stopMusic();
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
    for (const path of paths) this.howlOf(path).catch(() => {});
  }

  /** Resumes the audio device after a pause, unless nothing is playing: the player may have switched the sound off. */
  private wake(): void {
    const device = context();
    const isPlaying = this.music !== null || this.effects.size > 0;
    if (device && isPlaying && !this.isPaused && device.state !== 'running') device.resume().catch(() => {});
  }

  /** Music takes as much of the line as a map, so it waits until the player has what he waits for. */
  private async musicOf(path: string): Promise<Howl> {
    this.open();
    const before = this.howls.get(path);
    if (before) return before;
    await freeLine();
    if (this.music?.path !== path) throw new Error('other music plays by now');
    return this.howlOf(path);
  }

  private async soon(path: string): Promise<Howl> {
    const start = performance.now();
    const howl = await this.howlOf(path);
    if (this.isPaused || performance.now() - start > LATEST_MS) throw new Error('too late for this sound');
    return howl;
  }

  /** Opens the audio device within the tap that starts the first sound, since phones ask for that. */
  private open(): void {
    if (this.howls.size === 0) Howler.mute(this.isMuted);
  }

  private howlOf(path: string): Promise<Howl> {
    let howl = this.howls.get(path);
    if (!howl) {
      this.open();
      howl = loadHowl(loader.urlOf(path));
      this.howls.set(path, howl);
      // A file that failed to load is requested again next time.
      howl.catch(() => this.howls.delete(path));
    }
    return howl;
  }
}

/**
 * Howler gets the data, not the url: after a failed download it would play the file by other means, which know neither
 * the volume nor that the page is hidden.
 */
async function loadHowl(url: string): Promise<Howl> {
  const data = URL.createObjectURL(await download(url, 'blob'));
  try {
    return await new Promise<Howl>((resolve, reject) => {
      const howl: Howl = new Howl({
        src: [data],
        format: [extensionOf(url)],
        onload: () => resolve(howl),
        onloaderror: (_, error) => reject(error),
      });
    });
  } finally {
    URL.revokeObjectURL(data);
  }
}
