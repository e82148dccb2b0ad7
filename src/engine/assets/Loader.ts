import { type Callback, Dispatcher, runCallback, timer } from '#engine';

/** The server has answered that it doesn't give out a file, so trying again would not help. */
export class FileRefused extends Error {}

/** Platform functions that the loader needs. */
export interface AssetHost {
  text(url: string): Promise<string>;
  bytes(url: string): Promise<ArrayBuffer>;
  /** Decodes an image file and caches its pixels under this url until they are freed. */
  image(url: string): Promise<{ readonly width: number; readonly height: number }>;
  freeImage(url: string): void;
  /** Gets a cached image ready to be drawn again after a long time. Returns undefined if it still is. */
  restoreImage?(url: string): Promise<void> | undefined;
}

/** Loads a file and converts it into the value that the game uses. */
export type Reader = (path: string, loader: Loader) => Promise<unknown>;

export type Request = string | { readonly url: string; readonly type?: string };

export const LoaderEvent = {
  /** Emitted with the path of a file that failed to load. */
  ERROR: 'error',
  /** Emitted with the number of pending files whenever it changes. */
  RUNNING: 'running',
} as const;

/** Returns a path's extension: "a/b.atlas?v=1" gives "atlas". */
export const extensionOf = (path: string): string =>
  path
    .replace(/[?#].*$/, '')
    .split('.')
    .at(-1)!
    .toLowerCase();

const isAbsolute = (path: string): boolean => /^([a-z][a-z\d+.-]*:|\/)/i.test(path);

/**
 * A server that is being updated may lack a file for a moment. If the file is gone for good, each new refusal may ask the
 * player to reload, so this is long.
 */
const REFUSAL_LASTS_MS = 5 * 60_000;

/** Fetches each file once and caches its reader's result by path. */
export class Loader extends Dispatcher {
  host!: AssetHost;
  /** Prefix for every relative path. */
  baseUrl = '';
  /** Readers by extension, or by the type that a request specifies. */
  readonly readers = new Map<string, Reader>();
  /** Cleanup functions by extension, called when a cached value is removed. */
  readonly freers = new Map<string, (path: string, value: unknown, loader: Loader) => void>();
  /** Maps a path to its file name in this release. */
  resolve: (path: string) => string = (path) => path;

  private readonly loaded = new Map<string, unknown>();
  /** When the server refused a file. */
  private readonly refused = new Map<string, number>();
  private readonly underway = new Map<string, Promise<unknown>>();
  /** Files of `underway` that nobody needs yet. */
  private readonly ahead = new Set<string>();
  private restoring = 0;

  /** The number of files that are being loaded or restored. */
  get running(): number {
    return this.underway.size + this.restoring;
  }

  /** The paths of all loaded files, oldest first. */
  get paths(): readonly string[] {
    return [...this.loaded.keys()];
  }

  /** Returns the url that a path is fetched from. */
  urlOf(path: string): string {
    const file = this.resolve(path);
    return isAbsolute(file) ? file : this.baseUrl + file;
  }

  get<T = unknown>(path: string): T | undefined {
    return this.loaded.get(path) as T | undefined;
  }

  isLoaded(path: string): boolean {
    return this.loaded.has(path);
  }

  /** Whether the server has just refused the file, so that asking again would not help yet. */
  isRefused(path: string): boolean {
    return performance.now() - (this.refused.get(path) ?? -Infinity) < REFUSAL_LASTS_MS;
  }

  isLoading(path: string): boolean {
    return this.underway.has(path);
  }

  /**
   * Calls `complete` at the end of the frame in which the last file arrives, passing whether all files loaded. If there
   * is nothing to load, calls it synchronously and returns false.
   */
  load(requests: Request | readonly Request[], complete?: Callback, progress?: Callback): boolean {
    const wanted = new Map<string, string | undefined>();
    for (const request of Array.isArray(requests) ? (requests as readonly Request[]) : [requests as Request]) {
      const { url, type } = typeof request === 'string' ? { url: request, type: undefined } : request;
      if (url && !this.loaded.has(url)) wanted.set(url, type);
    }
    if (wanted.size === 0) {
      runCallback(complete, true);
      return false;
    }
    let done = 0;
    let isWhole = true;
    for (const [path, type] of wanted) {
      void this.need(path, type)
        .catch(() => {
          isWhole = false;
        })
        .then(() => {
          done++;
          runCallback(progress, done / wanted.size);
          if (done === wanted.size) timer.callLater(null, () => runCallback(complete, isWhole));
        });
    }
    return true;
  }

  /** Loads one file, such as a reader's dependency. A file that is already loading is not fetched again. */
  need(path: string, type = extensionOf(path)): Promise<unknown> {
    if (this.loaded.has(path)) return Promise.resolve(this.loaded.get(path));
    const before = this.underway.get(path);
    if (before) return this.ahead.has(path) ? before.catch(() => this.need(path, type)) : before;
    const reader = this.readers.get(type) ?? readBytes;
    const read = async () => reader(path, this);
    const reading = read().then(
      (value) => {
        this.loaded.set(path, value);
        this.refused.delete(path);
        this.finish(path);
        return value;
      },
      (error: unknown) => {
        if (error instanceof FileRefused) this.refused.set(path, performance.now());
        this.finish(path);
        this.event(LoaderEvent.ERROR, path);
        throw error;
      },
    );
    this.underway.set(path, reading);
    this.event(LoaderEvent.RUNNING, this.running);
    return reading;
  }

  /** Loads a file before anybody needs it. If that fails, those who have come to need it meanwhile load it again. */
  async loadAhead(path: string): Promise<boolean> {
    if (this.underway.has(path)) return true;
    const loading = this.need(path);
    if (this.underway.has(path)) this.ahead.add(path);
    return loading.then(
      () => true,
      () => false,
    );
  }

  /** Gets a loaded image ready to be drawn again. Returns undefined if it still is. */
  restoreImage(url: string): Promise<void> | undefined {
    const restored = this.host.restoreImage?.(url);
    if (!restored) return undefined;
    this.restoring++;
    this.event(LoaderEvent.RUNNING, this.running);
    return restored.finally(() => {
      this.restoring--;
      this.event(LoaderEvent.RUNNING, this.running);
    });
  }

  /** Removes a file from the cache and frees the resources that only it uses. */
  clear(path: string): void {
    if (!this.loaded.has(path)) return;
    const value = this.loaded.get(path);
    this.loaded.delete(path);
    this.freers.get(extensionOf(path))?.(path, value, this);
  }

  private finish(path: string): void {
    this.underway.delete(path);
    this.ahead.delete(path);
    this.event(LoaderEvent.RUNNING, this.running);
  }
}

const readBytes: Reader = (path, loader) => loader.host.bytes(loader.urlOf(path));
export const readText: Reader = (path, loader) => loader.host.text(loader.urlOf(path));

export const loader = new Loader();
