/*
 * Checks how files are loaded, counted, freed and prefetched, using the real loader on top of an
 * in-memory asset source that records what is fetched. Nothing moves by itself: the engine's clock
 * advances only when a test calls `stage.update`, so deferred completions, sweeps and prefetch
 * pauses need frames. The loader is shared by all tests, which is why the set-up clears its files
 * before each one. The tests with a loading view replace the UI manager by a stub and play the
 * view's part themselves.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { loader, openAssets } from '#assets';
import { Handler, stage } from '#engine';
import { UIBaseComp } from '#src/ui/view/UIBaseComp';
import { GEventMgr } from '../events/GEventMgr';
import { setManagers } from '../testManagers';
import { Manifest } from './Manifest';
import { ResMgr } from './ResMgr';

const fetched: string[] = [];
/**
 * The keys of `common` are in the reverse order of the resources, and `missing` names no resource,
 * so that the group test can tell ordering and filtering apart.
 */
const manifest = {
  groups: [
    { name: 'common', keys: 'b,a' },
    { name: 'bag', keys: 'b,missing' },
  ],
  resources: [
    { name: 'a', url: 'a.txt' },
    { name: 'b', url: 'b.txt' },
  ],
};

let resMgr: ResMgr;

/** Runs frames until `done` is called. */
const finish = (start: (done: () => void) => unknown) =>
  new Promise<void>((resolve) => {
    // `loadAll` hands `complete` to `timer.callLater`, so a load would not report its end without
    // running frames.
    const frames = setInterval(() => stage.update(1));
    start(() => {
      clearInterval(frames);
      resolve();
    });
  });

beforeEach(() => {
  fetched.length = 0;
  openAssets({
    text: async (url) => {
      fetched.push(url);
      // Urls that begin with `gone` stand for files that fail to load; other texts contain their
      // own url.
      if (url.startsWith('gone')) throw new Error(url);
      return url === 'manifest.json' ? JSON.stringify(manifest) : url;
    },
    bytes: async () => new ArrayBuffer(1),
    image: async () => ({ width: 1, height: 1 }),
    freeImage: () => {},
  });
  resMgr = new ResMgr();
  // Sets the grace period to 10 s. Before this call it is 0, and a release would destroy the
  // resource at once.
  resMgr.afterStart();
  setManagers({ resMgr, gEventMgr: new GEventMgr() });
  for (const url of ['a.txt', 'b.txt', 'c.txt', 'manifest.json']) loader.clear(url);
});

test('a load asks for each file once, counts failed files as finished and completes once', async () => {
  const [progress, complete] = [vi.fn(), vi.fn()];
  await finish((done) => {
    // `a.txt` is listed twice but counts once, so there are three files and the shares are 1/3,
    // 2/3 and 1, rounded up to three decimals.
    expect(resMgr.load(['a.txt', 'gone.txt', 'a.txt', 'b.txt'], () => [complete(), done()], progress)).toBe(true);
  });
  expect(fetched.sort()).toEqual(['a.txt', 'b.txt', 'gone.txt']);
  expect(progress.mock.calls.map(([share]) => share)).toEqual([0.334, 0.667, 1]);
  expect(complete).toHaveBeenCalledOnce();

  // Both files are loaded by now, so `complete` runs before `load` returns false.
  expect(resMgr.load(['a.txt', 'b.txt'], complete)).toBe(false);
  expect(complete).toHaveBeenLastCalledWith(1);
});

test('an unused resource is freed 10 s after its release, unless it is used or loaded again', async () => {
  await finish((done) => resMgr.load(['a.txt', 'b.txt', 'c.txt'], done));
  const destroyed = vi.fn();
  resMgr.gcCb('a.txt', Handler.create(null, destroyed, [], false));
  for (const url of ['a.txt', 'b.txt', 'c.txt']) {
    resMgr.retainRes(url);
    resMgr.releaseRes(url);
  }
  // Taking a new reference removes `b.txt` from the waiting list, so no sweep considers it.
  resMgr.retainRes('b.txt');
  resMgr.startGc();
  stage.update(9000);
  // Requesting the loaded file restarts its grace period at 9 s. The sweep at 10 s therefore
  // spares it, and the one at 20 s destroys it, since 9 + 10 <= 20.
  resMgr.load('c.txt');
  stage.update(1000);
  expect(destroyed).toHaveBeenCalledExactlyOnceWith('a.txt');
  expect(['a.txt', 'b.txt', 'c.txt'].map((url) => loader.isLoaded(url))).toEqual([false, true, true]);
  stage.update(10_000);
  expect(loader.isLoaded('c.txt')).toBe(false);
  resMgr.stop();
});

test.each([
  ['after', ['full', 'hidden', 'done']],
  ['before', ['hidden', 'full', 'done']],
])('a load completes once if its loading view is hidden %s the files have loaded', async (when, order) => {
  const log: string[] = [];
  let shown = true;
  const hide = () => {
    log.push('hidden');
    shown = false;
    // The first event may already complete the load and remove the listener; the second shows that
    // `done` does not run again.
    for (let times = 0; times < 2; times++) m.gEventMgr.event('UI_HIDED', { typeKey: 'View' });
  };
  const view = { onUpdateUI: vi.fn(), isShow: () => shown };
  setManagers({ uiMgr: { showUIAsync: async () => view, freeUI: vi.fn() } });
  class Loading extends UIBaseComp {
    static readonly _name = 'Loading';
  }
  await finish((loaded) => {
    view.onUpdateUI.mockImplementation(({ progress }: { progress: number }) => {
      if (progress === 1) {
        log.push('full');
        loaded();
      } else if (when === 'before') {
        // The only file finishes with share 1, which is capped at 0.99, so this branch runs before
        // the view gets its final 1.
        hide();
      }
    });
    resMgr.loadWithShow('a.txt', () => log.push('done'), Loading);
  });
  // Signals a full bar for some other view, which must not end this load.
  ResMgr.onLoadingAnimEnd.dispatch({});
  if (when === 'after') hide();
  expect(log).toEqual(order);
});

test('the bar of a loading view is full only when the loaded pictures can be drawn', async () => {
  let restore = (): void => {};
  openAssets({
    text: async () => '',
    bytes: async () => new ArrayBuffer(1),
    image: async () => ({ width: 1, height: 1 }),
    freeImage: () => {},
    // Keeps the picture from being ready to draw until the test calls `restore`.
    restoreImage: () => new Promise((done) => (restore = done)),
  });
  const progress: number[] = [];
  const view = { onUpdateUI: (data: { progress: number }) => progress.push(data.progress), isShow: () => true };
  setManagers({ uiMgr: { showUIAsync: async () => view, freeUI: vi.fn() } });
  resMgr.loadWithShow('shown.png', undefined, UIBaseComp);
  const untilReported = (shares: readonly number[]) =>
    vi.waitFor(() => {
      stage.update(1);
      expect(progress).toEqual(shares);
    });
  await untilReported([0.99]);
  // Makes sure the deferred completion has run and is waiting for the picture; until then
  // `restore` is still the empty function.
  stage.update(1);
  restore();
  await untilReported([0.99, 1]);
});

test('a group lists its files in the order of the resources', async () => {
  const groups = new Manifest();
  await finish((done) => groups.loadManifest(done));
  expect(groups.getGroupUrls('common')).toEqual(['a.txt', 'b.txt']);
  expect(groups.getGroupUrls('bag')).toEqual(['b.txt']);
  expect(groups.getGroupUrls('none')).toEqual([]);
});

test('files are preloaded one at a time, only while the loader is idle, and freed at once', async () => {
  const groups = new Manifest();
  groups.afterStart();
  groups.updateEngineLoadCount(0);
  // One pending file makes the loader busy, so the url added next stays in the queue.
  groups.updateEngineLoadCount(1);
  groups.addFreeLoadUrl('a.txt');
  expect(fetched).toEqual([]);
  groups.updateEngineLoadCount(0);
  // `a.txt` is still being prefetched, so `b.txt` has to wait for its end and for the 200 ms pause
  // after it.
  groups.addFreeLoadUrl('b.txt');
  expect(fetched).toEqual(['a.txt']);
  await vi.waitFor(() => {
    stage.update(100);
    expect(fetched).toEqual(['a.txt', 'b.txt']);
  });
  await vi.waitFor(() => {
    stage.update(1);
    // A file that is still loading is not loaded either, so `running` must be 0 to prove that both
    // were fetched and then freed.
    expect([loader.running, loader.isLoaded('a.txt'), loader.isLoaded('b.txt')]).toEqual([0, false, false]);
  });
  // Removes the listener from the shared loader, so that later loads no longer reach this
  // instance.
  groups.stop();
});
