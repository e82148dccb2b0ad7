import { loader } from '#assets';
import { type Handler, timer } from '#engine';
import { Handlers } from '../util/Handlers';
import { is3D } from './urls';

/** Milliseconds between two sweeps, and from a release to the destruction. */
const GC_DELAY = 10_000;
const EMOJI_ATLAS = 'res/atlas/uiRes/emoji.atlas';

/** Counts the references to resources, and destroys those that have been unused for a while. */
export class ResRefs {
  private readonly counts = new Map<string, number>();
  /** Released resources, each with the time at which its grace period starts. */
  private readonly waiting = new Map<string, number>();
  private readonly kept = new Set<string>();
  private readonly callbacks = new Map<string, Handlers>();
  /** The grace period. It is 0 until the managers have started, so resources are destroyed on release. */
  private delay = 0;

  get countMap(): ReadonlyMap<string, number> {
    return this.counts;
  }

  open(): void {
    this.delay = GC_DELAY;
    this.keep(EMOJI_ATLAS);
  }

  retain(url: string): void {
    const count = this.counts.get(url) ?? 0;
    if (count === 0) this.waiting.delete(url);
    this.counts.set(url, count + 1);
  }

  /** `delay` is the extra grace period in seconds for 3D objects, which are often shown again. */
  release(url: string, delay: number): void {
    const before = this.counts.get(url);
    if (before === undefined) return;
    const count = Math.max(0, before - 1);
    this.counts.set(url, count);
    if (count > 0) return;
    if (this.delay === 0) this.destroy(url);
    else this.waiting.set(url, timer.currTimer + (is3D(url) ? delay * 1000 : 0));
  }

  /** Postpones the destruction of a released resource that is requested again. */
  renew(url: string): void {
    if (!this.waiting.has(url)) return;
    if (is3D(url)) {
      this.waiting.delete(url);
      this.counts.delete(url);
    } else {
      this.waiting.set(url, timer.currTimer);
    }
  }

  isUsed(url: string): boolean {
    return Boolean(this.counts.get(url));
  }

  keep(url: string): void {
    this.kept.add(url);
  }

  listen(url: string, callback: Handler, add: boolean): void {
    const list = this.callbacks.get(url) ?? Handlers.create();
    this.callbacks.set(url, list);
    if (add) list.add(callback);
    else list.remove(callback);
  }

  hasListeners(url: string): boolean {
    return this.callbacks.has(url);
  }

  startSweeps(): void {
    timer.loop(GC_DELAY, this, this.sweep);
  }

  stopSweeps(): void {
    timer.clear(this, this.sweep);
  }

  sweep(wait = this.delay): void {
    for (const [url, since] of [...this.waiting]) {
      if (since + wait <= timer.currTimer) this.destroy(url);
    }
  }

  destroy(url: string): void {
    if (!url) {
      ELog.i('url is null , can`t destroy res');
      return;
    }
    if (this.kept.has(url)) {
      ELog.i(`not gc:${url}`);
      return;
    }
    if (is3D(url) && loader.isLoaded(url)) {
      m.gPoolMgr.clearPool(url);
      m.gPoolMgr.clearPool(`uimodel.${url}`);
      m.gameLoad?.destoryD3Res();
    }
    ELog.i('destroyRes', url);
    this.waiting.delete(url);
    loader.clear(url);
    this.callbacks.get(url)?.run(url);
  }
}
