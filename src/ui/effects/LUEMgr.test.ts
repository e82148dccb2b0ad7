/*
 * Drives the effect manager against fake tables, pictures and resources. Loads do not finish by
 * themselves: their callbacks queue up until a test runs them, and time passes only through
 * `onLoop`. Each test thus decides whether a load, a step, a removal or a reuse of a node comes
 * first. The stage and the frame cache are shared by the tests, while the manager and its node
 * pools are new each time.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { DisplayNode, FrameAnimation, type Handler, type Picture, services, stage } from '#engine';
import { tablesOf } from '#src/config/fixture';
import { GEventMgr } from '#src/framework/events/GEventMgr';
import { setManagers } from '#src/framework/testManagers';
import { LUEMgr } from './LUEMgr';

/**
 * Row 1001 has no interval, so it is never stepped. The clip of 2001 excludes its end and leaves
 * pictures 01 and 02. Type 9 has no player.
 */
const rows = {
  cfg_uecontrol: [
    { id: 1000, type: 1, ue_path: 'common1', src: 'ray', interval: 10, loop: 1 },
    { id: 1001, type: 1, ue_path: 'common1', src: 'ray' },
    { id: 2000, type: 2, ue_path: 'click', interval: 40 },
    { id: 2001, type: 2, ue_path: 'click', interval: 40, loop: 1, clip: [1, 3] as const },
    { id: 3000, type: 3, src: 'spark', interval: 500 },
    { id: 9000, type: 9 },
  ],
};

const frames = ['00', '01', '02'].map((name) => ({ url: `click/${name}.png`, width: 100, height: 61 }) as Picture);

let ueMgr: LUEMgr;
let parent: DisplayNode;
/** Callbacks that finish the pending loads. */
let loads: (() => void)[];
let dropAtlas: Handler | undefined;

beforeEach(() => {
  // The stage outlives each test, so this also removes the root that the previous manager added.
  stage.removeChildren();
  parent = stage.addChild(new DisplayNode()).size(300, 201);
  loads = [];
  // A frame set left over from another test would start an animation at once, with no load to wait
  // for.
  FrameAnimation.framesMap.clear();
  services.pictures = {
    get: (path) => frames.find(({ url }) => url === path),
    load: (_path, done) => loads.push(() => done()),
    atlas: () => frames,
  };
  ueMgr = new LUEMgr();
  setManagers({
    ueMgr,
    gEventMgr: new GEventMgr(),
    rtMgr: { add: vi.fn() },
    audioMgr: { playSound: vi.fn() },
    st: { table: tablesOf(rows) },
    resMgr: {
      retainRes: vi.fn(),
      releaseRes: vi.fn(),
      load: (_url: string, done: () => void) => loads.push(done),
      // Without a prefab, every 3D effect takes the path for a missing file.
      getRes: () => undefined,
      gcCb: (_url: string, handler: Handler) => {
        dropAtlas = handler;
      },
    },
  });
  // `start` creates the players that `init` then initialises, and both need the managers set
  // above.
  ueMgr.start();
  ueMgr.init();
});

const load = () => {
  // The queue is emptied before the callbacks run, so a load started by one of them waits for the
  // next call.
  for (const end of loads.splice(0)) end();
};
const names = () => parent.children.map(({ name }) => name);

test('a frame animation is centred, advances by its interval, and is removed at its end', () => {
  const done = vi.fn();
  const node = ueMgr.show(2000, parent, null, done) as FrameAnimation;
  load();
  // Centred in 300 x 201 with a picture of 100 x 61: x = 150 - 50 and y = 100.5 - 30.5.
  expect([node.x, node.y, node.index]).toEqual([100, 70, 0]);
  // A long frame advances by only one step.
  ueMgr.onLoop(500);
  expect(node.index).toBe(1);
  ueMgr.onLoop(39);
  expect(node.index).toBe(1);
  // 39 + 1 reaches the interval of 40 and shows the last frame. The next 40 ms go past it and end
  // the effect.
  ueMgr.onLoop(1);
  ueMgr.onLoop(40);
  expect([names(), done.mock.calls.length]).toEqual([[], 1]);
});

test('a frame animation that stays calls back once and keeps its last frame', () => {
  const done = vi.fn();
  const node = ueMgr.show(2000, parent, { x: 0, y: 0 }, done, false) as FrameAnimation;
  load();
  // Three frames need fewer than six steps. Those left over are skipped once the use is marked as
  // ended.
  for (let i = 0; i < 6; i++) ueMgr.onLoop(40);
  expect([node.parent, node.index, done.mock.calls.length]).toEqual([parent, 2, 1]);
});

test('a looping effect runs once under a parent; one that ends may run twice', () => {
  ueMgr.show(2001, parent);
  expect(ueMgr.show(2001, parent)).toBeUndefined();
  ueMgr.show(2000, parent);
  ueMgr.show(2000, parent);
  expect(names()).toEqual(['ue_atlas', 'ue_atlas', 'ue_atlas']);
  // Hiding one effect removes all effects of its kind.
  ueMgr.show(1000, parent);
  // Effect 2000 goes too, because one player handles both ids. The rotating picture belongs to
  // another player.
  ueMgr.hide(2001, parent);
  expect(names()).toEqual(['ue_rotate']);
});

test('a late load for an earlier effect does not change the reused node', () => {
  const first = ueMgr.show(2000, parent);
  ueMgr.hide(2000, parent);
  const end = vi.fn();
  const node = ueMgr.show(2001, parent, null, end) as FrameAnimation;
  expect(node).toBe(first);
  // This is the load of effect 2000, whose use is no longer the node's current one, so no frames
  // are set.
  loads.shift()!();
  expect(node.count).toBe(0);
  load();
  expect(node.count).toBe(2);
});

test('an effect that was destroyed with its parent is released and never reused', () => {
  const node = ueMgr.show(2000, parent);
  parent.destroy();
  // The destroyed node is found here, before its interval is looked at, and is kept out of the
  // free queue.
  ueMgr.onLoop(1000);
  expect(m.resMgr.releaseRes).toHaveBeenCalledTimes(1);
  // A destroyed parent would be refused, so the second effect needs a new one.
  parent = stage.addChild(new DisplayNode());
  expect(ueMgr.show(2000, parent)).not.toBe(node);
});

test('the cached frames of an atlas are dropped when it is destroyed', () => {
  ueMgr.show(2000, parent);
  ueMgr.show(2001, parent);
  load();
  expect(FrameAnimation.framesMap.size).toBe(2);
  // Both frame sets hang on the single handler registered for their common atlas.
  dropAtlas?.run();
  expect(FrameAnimation.framesMap.size).toBe(0);
});

test('rotating pictures turn with the frame time, and stand still without an interval', () => {
  const turning = ueMgr.show(1000, parent, { x: 5, y: 6 })!;
  const still = ueMgr.show(1001, parent)!;
  ueMgr.onLoop(16);
  // x = 150 + 5, y = 100 + 6 (half of 201 is rounded down), and 16 ms at 0.5 degrees per ms give
  // 8.
  expect([turning.x, turning.y, turning.rotation, still.rotation]).toEqual([155, 106, 8, 0]);
});

test('a 3D effect without its file is removed and calls back, and unknown ids and types are logged', () => {
  const done = vi.fn();
  const error = vi.spyOn(console, 'error').mockImplementation(() => {});
  ueMgr.show(3000, parent, null, done);
  load();
  expect([names(), done.mock.calls.length]).toEqual([[], 1]);
  expect(ueMgr.show(1, parent)).toBeUndefined();
  expect(ueMgr.show(9000, parent)).toBeUndefined();
  expect(error.mock.calls).toEqual([['3000 未找到资源!'], ['UEConfig找不到UEID', 1], ['找不到UEType', 9]]);
  error.mockRestore();
});

test('the 3D camera keeps its scale when the stage is resized', () => {
  expect(ueMgr.scene3d.cameras[0]?.orthographicVerticalSize).toBe(20);
  // Half of the height 1334 must give half of the camera size, 20 to 10.
  stage.size(750, 667);
  m.gEventMgr.event('ResizeStage');
  expect(ueMgr.scene3d.cameras[0]?.orthographicVerticalSize).toBe(10);
  // The stage is shared and `beforeEach` does not reset its size.
  stage.size(750, 1334);
});
