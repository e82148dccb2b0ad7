export type LineState = 'fine' | 'fails' | 'late';

declare global {
  /** In the page, after `takeOverFiles`: the line over which the game's files come. */
  var fileLine: {
    state: LineState;
    /** The files that were asked for since `forget`, and didn't come at once. */
    readonly missed: Set<string>;
    /** Leaves the page with the files that it had at the beginning. */
    forget(): void;
    /** Delivers what is late. */
    deliver(): void;
  };
}

/**
 * Runs in the page, on the main screen. From now on its files can fail or come late. What the page has had before is
 * only handed out again, so that each step can ask for its files as if it were the first time.
 */
export function takeOverFiles(): void {
  const LOADED = 2;
  const { loader } = engine;
  const { uiMgr } = m;
  const loaded: Map<string, unknown> = Reflect.get(loader, 'loaded');
  const views: Map<string, unknown> = Reflect.get(Reflect.get(uiMgr, 'registry'), 'classes');
  const isReady = (view: string): boolean => uiMgr.isState(view as ViewName, LOADED);
  const filesAtHome = new Set(loaded.keys());
  const viewsAtHome = new Set([...views.keys()].filter(isReady));
  const had = new Map<string, unknown>();
  const late: (() => void)[] = [];
  const need = loader.need.bind(loader);
  const missed = new Set<string>();

  loader.need = async (path, type) => {
    if (loaded.has(path)) return loaded.get(path);
    if (fileLine.state !== 'fine') missed.add(path);
    if (fileLine.state === 'late') await new Promise<void>((done) => void late.push(done));
    if (fileLine.state === 'fails') {
      loader.event('error', path);
      throw new Error(`${path} is missing`);
    }
    if (had.has(path)) loaded.set(path, had.get(path));
    // Once it is back, the game may free it.
    had.delete(path);
    return need(path, type);
  };
  globalThis.fileLine = {
    state: 'fine',
    missed,
    forget() {
      missed.clear();
      // Their managers may keep the views themselves.
      for (const view of views.keys())
        if (!viewsAtHome.has(view) && isReady(view) && !uiMgr.isShowing(view as ViewName)) uiMgr.destroyUIRes(view);
      for (const [path, file] of [...loaded]) {
        if (filesAtHome.has(path)) continue;
        had.set(path, file);
        loaded.delete(path);
      }
    },
    deliver() {
      fileLine.state = 'fine';
      for (const arrive of late.splice(0)) arrive();
    },
  };
}
