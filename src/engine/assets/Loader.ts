import { type Callback, Dispatcher, runCallback, timer } from '#engine';

/** What the world around does for the loader. */
export interface AssetHost {
  text(url: string): Promise<string>;
  bytes(url: string): Promise<ArrayBuffer>;
  /** Decodes an image file and keeps its pixels by this url until they are freed. */
  image(url: string): Promise<{ readonly width: number; readonly height: number }>;
  freeImage(url: string): void;
}

/** Makes of a file what the game gets of it. */
export type Reader = (path: string, loader: Loader) => Promise<unknown>;

export type Request = string | { readonly url: string; readonly type?: string };

export const LoaderEvent = {
  /** With the path of a file that could not be had. */
  ERROR: 'error',
  /** With the number of files that are on their way, whenever it changes. */
  RUNNING: 'running',
} as const;

/** The part of a path that tells its kind: "a/b.atlas?v=1" is an "atlas". */
export const extensionOf = (path: string): string =>
  path
    .replace(/[?#].*$/, '')
    .split('.')
    .at(-1)!
    .toLowerCase();

const isAbsolute = (path: string): boolean => /^([a-z][a-z\d+.-]*:|\/)/i.test(path);

/** Fetches files once and keeps what their readers made of them, by path. */
export class Loader extends Dispatcher {
  host!: AssetHost;
  /** Stands before every relative path. */
  baseUrl = '';
  /** By extension, or by the type that a request names. */
  readonly readers = new Map<string, Reader>();
  /** What else goes when a value is dropped, by extension. */
  readonly freers = new Map<string, (path: string, value: unknown, loader: Loader) => void>();
  /** The file of this release that stands for a path. */
  resolve: (path: string) => string = (path) => path;

  private readonly loaded = new Map<string, unknown>();
  private readonly underway = new Map<string, Promise<unknown>>();

  get running(): number {
    return this.underway.size;
  }

  /** Where a path is fetched from. */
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

  /**
   * Completes at the end of the frame in which the last file came, telling whether all came. With nothing to load it
   * completes within the call and answers false.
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

  /** For readers that need another file. A file that is on its way is not fetched again. */
  need(path: string, type = extensionOf(path)): Promise<unknown> {
    if (this.loaded.has(path)) return Promise.resolve(this.loaded.get(path));
    const before = this.underway.get(path);
    if (before) return before;
    const reader = this.readers.get(type) ?? readBytes;
    const read = async () => reader(path, this);
    const reading = read().then(
      (value) => {
        this.loaded.set(path, value);
        this.finish(path);
        return value;
      },
      (error: unknown) => {
        this.finish(path);
        this.event(LoaderEvent.ERROR, path);
        throw error;
      },
    );
    this.underway.set(path, reading);
    this.event(LoaderEvent.RUNNING, this.running);
    return reading;
  }

  /** Forgets a file and what belongs to it alone. */
  clear(path: string): void {
    if (!this.loaded.has(path)) return;
    const value = this.loaded.get(path);
    this.loaded.delete(path);
    this.freers.get(extensionOf(path))?.(path, value, this);
  }

  private finish(path: string): void {
    this.underway.delete(path);
    this.event(LoaderEvent.RUNNING, this.running);
  }
}

const readBytes: Reader = (path, loader) => loader.host.bytes(loader.urlOf(path));
export const readText: Reader = (path, loader) => loader.host.text(loader.urlOf(path));

export const loader = new Loader();
