import { loader } from '#assets';
import { timer } from '#engine';

const GAP_MS = 200;

/** Fetches files ahead of their use, one at a time, while nothing else loads. */
export class FreeLoader {
  private readonly urls: string[] = [];
  private isIdle = false;
  private isPaused = false;
  /** From the start of its own load to the end of the gap after it. */
  private isBusy = false;
  /** While its own load makes the loader busy. */
  private isStarting = false;

  addUrl(url: string): void {
    this.addUrls([url]);
  }

  addUrls(urls: readonly string[]): void {
    this.urls.push(...urls.filter(Boolean));
    this.next();
  }

  /** Whether the loader has nothing to do. */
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
