import { loader, restorePictures } from '#assets';
import { type Callback, type Handler, runCallback, timer } from '#engine';
import type { ViewClass } from '#src/ui/view/UIBaseComp';
import { Module } from '../app/Module';
import { type LoadOptions, loadBehindView, onLoadingAnimEnd } from './loadBehindView';
import { ResRefs } from './ResRefs';
import { type UnzipOptions, unzip } from './unzip';

declare global {
  interface Modules {
    resMgr: ResMgr;
  }
}

export type Urls = string | readonly string[] | null | undefined;

/** Loads lists of files, counts their references and frees unused ones. */
export class ResMgr extends Module {
  static override readonly _name = 'resMgr';
  /** Dispatched when a loading view's bar is full. */
  static readonly onLoadingAnimEnd = onLoadingAnimEnd;

  private readonly refs = new ResRefs();

  override afterStart(): void {
    this.refs.open();
  }

  override stop(): void {
    this.refs.stopSweeps();
  }

  /** Returns false if there is nothing to load, in which case `complete` has already run. */
  load(urls: Urls, complete?: Callback, progress?: Callback): boolean {
    const wanted = this.filterResUrls(listOf(urls));
    if (wanted.length > 0) {
      this.loadAll(wanted, { complete, progress });
      return true;
    }
    runCallback(complete, 1);
    return false;
  }

  /** Loads behind a loading view. `done` is called after the view's bar is full and the view has hidden itself. */
  loadWithShow(urls: Urls, done?: Callback, view?: ViewClass, error?: Callback, progress?: Callback): void {
    const wanted = this.filterResUrls(listOf(urls));
    if (wanted.length === 0) runCallback(done);
    else if (view)
      void loadBehindView(view, (options) => this.loadToDraw(wanted, listOf(urls), options), {
        complete: done,
        error,
        progress,
      });
    else this.loadAll(wanted, { complete: () => runCallback(done), error, progress });
  }

  loadWithShowV2(urls: Urls, done?: Callback, progress?: Callback, error?: Callback, view?: ViewClass): void {
    this.loadWithShow(urls, done, view, error, progress);
  }

  /** Resolves to whether all files are loaded now. */
  loadWhole(urls: readonly string[] = [], view?: ViewClass | null): Promise<boolean> {
    return new Promise((resolve) => {
      let isWhole = true;
      const onError = (): void => {
        isWhole = false;
      };
      this.loadWithShow(urls.filter(Boolean), () => resolve(isWhole), view ?? undefined, onError);
    });
  }

  /** Resolves when all pictures or atlases can be drawn at once. Those that are missing don't keep the others waiting. */
  async preparePictures(urls: readonly string[]): Promise<void> {
    await this.loadWhole(urls);
    await restorePictures(urls);
  }

  /** Requests every file, whether it is loaded or not. */
  loadAll(urls: readonly string[], { complete, progress, error }: LoadOptions): void {
    ELog.d('LResMgr.load ', urls);
    const wanted = new Set(urls);
    let finished = 0;
    for (const url of wanted) {
      loader.load(url, (ok: boolean) => {
        if (!ok) {
          ELog.i(`加载出错：${url}`);
          runCallback(error, url);
        }
        finished++;
        runCallback(progress, [Math.ceil((finished / wanted.size) * 1000) / 1000, url]);
        if (finished === wanted.size) timer.callLater(null, () => runCallback(complete, 1));
      });
    }
  }

  /** Requests the `missing` ones of the files, and also waits until the pictures among all of them can be drawn. */
  private loadToDraw(missing: readonly string[], all: readonly string[], { complete, ...options }: LoadOptions): void {
    const finish = (): void => {
      const restoring = restorePictures(all);
      if (restoring) void restoring.then(() => runCallback(complete, 1));
      else runCallback(complete, 1);
    };
    this.loadAll(missing, { ...options, complete: finish });
  }

  /** Returns the urls that are not loaded yet, and postpones the destruction of all given urls. */
  filterResUrls(urls: readonly string[]): string[] {
    for (const url of urls) this.refs.renew(url);
    return urls.filter((url) => !loader.isLoaded(url));
  }

  getRes<T = unknown>(url: string): T | undefined {
    if (!url) ELog.i('url is null , can`t get res');
    else if (!loader.isLoaded(url)) ELog.i(`res not in cache , preload res :${url}`);
    return loader.get<T>(url);
  }

  /** Adds a reference. */
  retainRes(url: string): void {
    this.refs.retain(url);
  }

  /** Removes a reference. An unused 3D object is kept for `delay` extra seconds. */
  releaseRes(url: string, delay = 30): void {
    this.refs.release(url, delay);
  }

  destroyRes(url: string): void {
    this.refs.destroy(url);
  }

  /** Keeps the resource permanently. */
  notGc(url: string): void {
    this.refs.keep(url);
  }

  /** Adds or removes a callback that is called with the url when the resource is destroyed. */
  gcCb(url: string, callback: Handler, add = true): void {
    this.refs.listen(url, callback, add);
  }

  hasGcCb(url: string): boolean {
    return this.refs.hasListeners(url);
  }

  /** Starts the periodic sweep of unused resources. */
  startGc(): void {
    this.refs.startSweeps();
  }

  /** Destroys the resources that have been unused for 5 seconds. */
  gc(): void {
    this.refs.sweep(5000);
  }

  getCacheMap(): ReadonlyMap<string, number> {
    return this.refs.countMap;
  }

  /** Frees a prefetched file, unless it is in use by now. */
  releasePreload(_progress: number, url: string): void {
    if (this.refs.isUsed(url)) console.log('releasePreload is useing', url);
    else if (loader.isLoaded(url)) loader.clear(url);
    else console.log('miss', url);
  }

  unZ(data: string | ArrayBuffer, options: UnzipOptions): Promise<void> {
    return unzip(data, options);
  }
}

function listOf(urls: Urls): readonly string[] {
  if (typeof urls === 'string' && urls) return [urls];
  if (Array.isArray(urls) && urls.length > 0) return urls;
  if (urls === undefined || urls === null) ELog.i('url is null , can`t preload res');
  else ELog.i('unKnowRes:', urls);
  return [];
}
