/*
 * Runs the shared loader against a host that answers from memory and records requests, so that
 * tests can compare what was fetched with what arrived. The loader outlives each test: the files
 * listed here are cleared before the next one, while enabled version and atlas maps stay in force.
 * Completion of pending loads and the pauses between retries depend on the engine's timer, so
 * tests have to call `stage.update`. Some tests swap single host functions to make loads fail.
 */
import { setImmediate as nextTurn } from 'node:timers/promises';
import { beforeEach, expect, test, vi } from 'vitest';
import { Image, services, set, stage } from '#engine';
import { Atlas, atlases, atlasOf, FileRefused, LoaderEvent, loader, openAssets, versions } from './index';

const files: Record<string, string> = {
  'a.json': '{"a":1}',
  'v2/a.json': '{"a":2}',
  'broken.json': '{',
  'version.json': '{"b.json":"v2/a.json"}',
  'map.json': '{"ui.atlas":["ui/btn.png"]}',
  'ui.atlas': '{"prefix":"ui/","frames":{"btn.png":[4,8,20,10,1,2,24,14]}}',
  'fonts/power.x.fnt': 'common lineHeight=30\nchar id=48 x=0 y=0 width=9 height=9 xadvance=10',
};
const fetched: string[] = [];
const freed: string[] = [];

beforeEach(() => {
  fetched.length = 0;
  freed.length = 0;
  for (const file of Object.keys(files)) loader.clear(file);
  openAssets({
    text: async (url) => {
      fetched.push(url);
      // The table has no "cdn/" keys, so the prefix that one test sets as `baseUrl` is dropped
      // here.
      const text = files[url.replace('cdn/', '')];
      if (text === undefined) throw new Error(`no ${url}`);
      return text;
    },
    bytes: async () => new ArrayBuffer(1),
    image: async (url) => {
      fetched.push(url);
      return { width: 64, height: 32 };
    },
    freeImage: (url) => freed.push(url),
  });
});

/** Loads and runs frames until the load completes. */
const load = (urls: string | string[]) =>
  new Promise<unknown>((resolve) => {
    // Has to start before the load, as a load of cached files calls back synchronously and clears
    // it.
    const frames = setInterval(() => stage.update(1));
    loader.load(urls, (ok: boolean) => {
      clearInterval(frames);
      resolve(ok);
    });
  });

test('a file is fetched once, and a load of cached files completes at once', async () => {
  const progress = vi.fn();
  // The repeated path counts as one file, so progress is reported once, as 1 / 1.
  loader.load(['a.json', 'a.json'], null, progress);
  expect(await load('a.json')).toBe(true);
  expect(fetched).toEqual(['a.json']);
  expect(progress).toHaveBeenCalledExactlyOnceWith(1);

  const complete = vi.fn();
  expect(loader.load(['a.json'], complete)).toBe(false);
  expect(complete).toHaveBeenCalledOnce();
  loader.clear('a.json');
  expect(loader.isLoaded('a.json')).toBe(false);
});

test('completion waits for the end of the frame', async () => {
  const complete = vi.fn();
  loader.load('a.json', complete);
  await vi.waitFor(() => expect(loader.isLoaded('a.json')).toBe(true));
  await Promise.resolve();
  // The value is cached before `complete` runs, which the loader has only queued with `callLater`.
  expect(complete).not.toHaveBeenCalled();
  stage.update(16);
  expect(complete).toHaveBeenCalledExactlyOnceWith(true);
  loader.clear('a.json');
});

test('files that fail to load are reported, and the others still load', async () => {
  const errors: string[] = [];
  const running: number[] = [];
  loader.on(LoaderEvent.ERROR, null, (path: string) => errors.push(path));
  loader.on(LoaderEvent.RUNNING, null, (count: number) => running.push(count));
  expect(await load(['gone.json', 'broken.json', 'a.json'])).toBe(false);
  // "broken.json" does arrive, but `JSON.parse` throws, which counts as a failed load too. Sorting
  // makes the check independent of which file fails first.
  expect(errors.sort()).toEqual(['broken.json', 'gone.json']);
  // All three loads start in one synchronous loop, so the count reaches 3 before the first one
  // ends.
  expect(running).toEqual([1, 2, 3, 2, 1, 0]);
  expect(loader.isLoaded('a.json')).toBe(true);
  expect(loader.isLoaded('gone.json')).toBe(false);
  // Listeners left on the shared loader would also run in later tests.
  loader.offAll();
});

test('the version map redirects a path to its current file', async () => {
  await new Promise<void>((resolve) => versions.enable('version.json', () => resolve()));
  loader.baseUrl = 'cdn/';
  await load('b.json');
  // Later tests expect urls without a prefix.
  loader.baseUrl = '';
  expect(fetched.at(-1)).toBe('cdn/v2/a.json');
  expect(loader.get('b.json')).toEqual({ a: 2 });
});

test('a picture is loaded from its atlas, and freed with it', async () => {
  await new Promise<void>((resolve) => atlases.enable('map.json', () => resolve()));
  expect(atlasOf('ui/btn.png')).toBe('ui.atlas');
  await load('ui.atlas');
  // The map leads to "ui.atlas", which is already loaded, so this calls back without a frame.
  const picture = await new Promise((resolve) => services.pictures.load('ui/btn.png', resolve));
  expect(picture).toEqual({
    url: 'ui/btn.png',
    width: 24,
    height: 14,
    sheet: 'ui.png',
    frame: { x: 4, y: 8, width: 20, height: 10 },
    offset: { x: 1, y: 2 },
  });
  expect(loader.get('ui.atlas')).toBeInstanceOf(Atlas);
  await load('ui/btn.png');
  expect(loader.get('ui/btn.png')).toBe(picture);
  // Clears the packed picture along with the atlas. That picture has a frame, so it doesn't free
  // the image; only clearing "ui.png" does, hence the single entry in `freed`.
  loader.clear('ui.atlas');
  expect(loader.isLoaded('ui/btn.png')).toBe(false);
  expect(services.pictures.get('ui/btn.png')).toBeUndefined();
  expect(freed).toEqual(['ui.png']);
});

test('a file that was loaded ahead in vain is fetched again for those who have come to need it', async () => {
  const { text } = loader.host;
  let lose = (): void => {};
  loader.host.text = () =>
    new Promise((_, failed) => {
      lose = () => failed(new Error('no line'));
    });
  const ahead = loader.loadAhead('a.json');
  const needed = loader.need('a.json');
  // The pending request has already called the failing function, so only the retry inside `need`
  // gets the real text.
  loader.host.text = text;
  lose();
  expect([await ahead, await needed]).toEqual([false, { a: 1 }]);
});

const passSeconds = async (seconds: number) => {
  for (let i = 0; i < seconds; i++) {
    stage.update(1000);
    // Lets the promises of this second settle, so that the pauses they start count from the next
    // frame.
    await nextTurn();
  }
};

/** Counts the requests for pictures, which all fail with this error. */
function failPictures(error: Error): string[] {
  const asked: string[] = [];
  loader.host.image = async (url) => {
    asked.push(url);
    throw error;
  };
  // The list keeps growing after the return, so tests read it once time has passed.
  return asked;
}

test('pictures that a dead line has cost come once it is back, which one file at a time finds out', async () => {
  const { image } = loader.host;
  const asked = failPictures(new Error('no line'));
  const images = ['a.png', 'b.png', 'c.png'].map((skin) => stage.addChild(set(new Image(), { skin })));
  const shown = () => images.map(({ content }) => content !== null);
  await passSeconds(62);
  // Three first requests, then five single retries after pauses of 2, 4, 8, 16 and 30 seconds, 60
  // in total.
  expect([asked.length, shown()]).toEqual([3 + 5, [false, false, false]]);
  loader.host.image = image;
  // The longest pause is 30 seconds, so one more retry falls into this time. Its success makes the
  // stage load the other two.
  await passSeconds(31);
  expect([fetched.sort(), shown()]).toEqual([
    ['a.png', 'b.png', 'c.png'],
    [true, true, true],
  ]);
  stage.removeChildren();
});

test('pictures that the server does not have are asked for once, also when a dead line comes back', async () => {
  const { image } = loader.host;
  const asked: string[] = [];
  let hasLine = true;
  loader.host.image = async (url) => {
    asked.push(url);
    if (!hasLine) throw new Error('no line');
    if (url.startsWith('gone')) throw new FileRefused('404');
    return image(url);
  };
  const show = (skin: string) => stage.addChild(set(new Image(), { skin }));
  const early = ['gone1.png', 'gone2.png', 'gone3.png'];
  early.forEach(show);
  await passSeconds(60);
  // Refused files are not queued for retries. The refusals also can't expire here, as they are
  // timed by `performance.now`, not by the stage.
  expect(asked).toEqual(early);

  hasLine = false;
  const late = ['gone4.png', 'gone5.png', 'there.png'];
  const images = [...early, ...late].map(show);
  await passSeconds(1);
  hasLine = true;
  asked.length = 0;
  await passSeconds(60);
  // A refusal is an answer as well, so a retry of a "gone" file is enough to show that the line is
  // back. The early files are still marked as refused and are not asked for again.
  expect([asked.sort(), images.at(-1)!.content !== null]).toEqual([late, true]);
  stage.removeChildren();
});
