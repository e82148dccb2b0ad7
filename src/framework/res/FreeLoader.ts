import { loader } from '#assets';
import { timer } from '#engine';

const GAP_MS = 200;

/** Prefetches files one at a time while nothing else is loading. */
export class FreeLoader {
  private readonly urls: string[] = [];
  private isIdle = false;
  private isPaused = false;
  /** True from the start of a prefetch to the end of the pause after it. */
  private isBusy = false;
  /** True while a prefetch is being started, so that the loader's resulting busy state is ignored. */
  private isStarting = false;

  addUrl(url: string): void {
    this.addUrls([url]);
  }

  addUrls(urls: readonly string[]): void {
    this.urls.push(...urls.filter(Boolean));
    this.next();
  }

  /** `isIdle` is whether the loader has no pending files. */
  updateState(isIdle: boolean): void {
    if (this.isStarting) return;
    this.isIdle = isIdle;
    this.next();
  }

  break(isPaused: boolean): void {
    this.isPaused = isPaused;
    this.next();
  }

  private next(): void {
    if (!this.isIdle || this.isPaused || this.isBusy) return;
    let url = this.urls.shift();
    while (url && loader.isLoaded(url)) url = this.urls.shift();
    if (!url) return;
    this.isBusy = true;
    this.isStarting = true;
    m.resMgr.load(
      url,
      () => timer.once(GAP_MS, this, this.goOn),
      (share: number, done: string) => m.resMgr.releasePreload(share, done),
    );
    this.isStarting = false;
  }

  private goOn(): void {
    this.isBusy = false;
    this.next();
  }
}
