import type { Picture } from '../Content';
import { DisplayNode } from '../DisplayNode';
import { type Callback, runCallback } from '../Handler';
import { NodeEvent } from '../NodeEvent';
import { services } from '../services';
import { timer } from '../Timer';
import { drawPicture } from './Skin';

/** "fire_2.png" comes before "fire_10.png". */
const byNumber = new Intl.Collator('en', { numeric: true }).compare;

/** Plays a sequence of pictures. Frame sets are cached by key and shared. Emits COMPLETE. */
export class FrameAnimation extends DisplayNode {
  static readonly framesMap = new Map<string, readonly Picture[]>();

  /** Milliseconds per frame. */
  interval = 50;
  loop = true;

  private frames: readonly Picture[] = [];
  private current = 0;
  private wanted = '';

  /** Creates a frame set from a loaded atlas or from pictures. Pictures that are not loaded are skipped. */
  static createFrames(source: string | readonly string[], key: string): readonly Picture[] {
    const pictures =
      typeof source === 'string'
        ? [...(services.pictures.atlas(source) ?? [])].sort((a, b) => byNumber(a.url, b.url))
        : source.flatMap((path) => services.pictures.get(path) ?? []);
    // Without any, the next use has to load them again.
    if (pictures.length > 0) FrameAnimation.framesMap.set(key, pictures);
    return pictures;
  }

  static clearCache(key: string): void {
    FrameAnimation.framesMap.delete(key);
  }

  get count(): number {
    return this.frames.length;
  }

  get index(): number {
    return this.current;
  }
  set index(index: number) {
    this.current = index;
    this.redraw();
  }

  get isPlaying(): boolean {
    return timer.has(this, this.next);
  }

  /** Loads the frames of an atlas and caches them under `key`. */
  loadAtlas(url: string, done?: Callback, key = url): this {
    return this.load(key, [url], url, done);
  }

  /** With a key, plays the frames that are cached under it. */
  play(start = 0, loop = this.loop, key = ''): void {
    if (key) this.frames = FrameAnimation.framesMap.get(key) ?? [];
    this.loop = loop;
    this.index = start;
    timer.loop(this.interval, this, this.next);
  }

  stop(): void {
    timer.clear(this, this.next);
  }

  /** Stops playing and removes the frames. */
  clear(): this {
    this.stop();
    this.wanted = '';
    this.frames = [];
    this.index = 0;
    return this;
  }

  /** Shows the next frame. Call `stop` first to step the animation manually. */
  next(): void {
    if (this.current + 1 < this.count) this.index++;
    else if (this.loop) this.index = 0;
    else if (this.count > 0) {
      this.stop();
      this.event(NodeEvent.COMPLETE);
    }
  }

  redraw(): void {
    const picture = this.frames[this.current];
    this.content = drawPicture(picture, { width: this.width, height: this.height });
  }

  protected override onSizeChange(): void {
    this.redraw();
    super.onSizeChange();
  }

  protected override measureWidth(): number {
    return this.frames[this.current]?.width ?? 0;
  }

  protected override measureHeight(): number {
    return this.frames[this.current]?.height ?? 0;
  }

  private load(key: string, urls: readonly string[], source: string | readonly string[], done: Callback): this {
    this.wanted = key;
    const show = (): void => {
      // Another load may have been started in the meantime.
      if (this.destroyed || this.wanted !== key) return;
      this.frames = FrameAnimation.framesMap.get(key) ?? FrameAnimation.createFrames(source, key);
      this.onSizeChange();
      runCallback(done);
    };
    let missing = urls.length;
    if (missing === 0 || FrameAnimation.framesMap.get(key)?.length) show();
    else for (const url of urls) services.pictures.load(url, () => --missing === 0 && show());
    return this;
  }
}
