/*
 * Checks through `m.yd3Mgr` how scenes replace each other: the outcome each request returns, which
 * controller stays cached and when a file is freed. No real renderer runs, so a request makes
 * progress only while `settle`, `until` or `frame` moves the stage and marks the scene as
 * rendered. `openD3` gives each test new managers and unloads the fake files of the previous test.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { loader } from '#assets';
import { variants } from '#d3';
import { stage } from '#engine';
import { setManagers } from '#src/framework/testManagers';
import { UIBaseComp } from '#src/ui/view/UIBaseComp';
import { SceneEvent } from '../sceneEvents';
import { frame, openD3, settle, until } from '../testD3';
import { BaseShowScene, type ShowSceneClass } from './BaseShowScene';

/**
 * Two classes are needed because `sceneType` is part of the cache key, so one file can be shown by
 * two controllers.
 */
class City extends BaseShowScene {
  static override readonly sceneType = 'City';
}
class Fight extends BaseShowScene {
  static override readonly sceneType = 'Fight';
}

/**
 * The fake pack throws for names that start with "gone", so the third URL never loads.
 */
const [city, wood, gone] = ['city', 'wood', 'gone'].map((name) => `d3Res/d3Scenes/${name}.ls`) as [
  string,
  string,
  string,
];
const heroes = ['hero', 'wolf', 'bear'].map((name) => `d3Res/d3Models/${name}.lh`);

const loaded = vi.fn();

// The listener is added after `openD3`, which creates a new `gEventMgr`; added earlier, it would
// sit on the old one.
beforeEach(() => {
  loaded.mockClear();
  openD3();
  m.gEventMgr.on(SceneEvent.LOADED, loaded);
});

async function enter(type: ShowSceneClass, url: string): Promise<BaseShowScene> {
  // The promise is not awaited yet, because a new scene is only reported as shown after the frames
  // that `settle` runs.
  const load = m.yd3Mgr.loadScene(type, url);
  await settle();
  expect(await load).toBe('shown');
  return m.yd3Mgr.getCurShowScene()!;
}

test('a scene is drawn without culling in its first frame, and destroyed when the next one appears', async () => {
  const first = await enter(City, city);
  expect(first.node.displayedInStage).toBe(true);
  expect(m.yd3Mgr.getSceneByName('City:city.ls')).toBe(first);
  expect(loaded).toHaveBeenCalledOnce();

  const culling: boolean[] = [];
  const load = m.yd3Mgr.loadScene(Fight, wood);
  expect(first.isDestroyed).toBe(false);
  // Steps with `stage.update` instead of the default `frame`, which would also mark the scene as
  // rendered and switch culling back on before it is read.
  await until(
    () => m.yd3Mgr.getCurShowScene() instanceof Fight,
    () => stage.update(1),
  );
  culling.push(m.yd3Mgr.getCurShowScene()!.getCamera()!.useCulling);
  frame();
  culling.push(m.yd3Mgr.getCurShowScene()!.getCamera()!.useCulling);
  expect(await load).toBe('shown');
  expect(culling).toEqual([false, true]);
  expect([first.isDestroyed, loader.isLoaded(city)]).toEqual([true, false]);
});

test('the latest scene request wins, and the others return "dropped"', async () => {
  const loads = [m.yd3Mgr.loadScene(City, city), m.yd3Mgr.loadScene(Fight, wood)];
  await settle();
  expect(await Promise.all(loads)).toEqual(['dropped', 'shown']);
  expect(m.yd3Mgr.getCurShowScene()).toBeInstanceOf(Fight);
  expect(loaded).toHaveBeenCalledOnce();
});

test('two requests for one scene share its controller', async () => {
  const loads = [m.yd3Mgr.loadScene(City, city), m.yd3Mgr.loadScene(City, city)];
  await settle();
  expect(await Promise.all(loads)).toEqual(['shown', 'shown']);
  expect(m.yd3Mgr.sceneCache.size).toBe(1);
  const before = m.yd3Mgr.getCurShowScene();
  expect(await enter(City, city)).toBe(before);
});

test('a scene that fails to load returns "failed", and the old one stays', async () => {
  const before = await enter(City, city);
  const load = m.yd3Mgr.loadScene(Fight, gone);
  await settle();
  expect(await load).toBe('failed');
  expect(m.yd3Mgr.getCurShowScene()).toBe(before);
  expect(before.isDestroyed).toBe(false);
});

test('another controller reuses the loaded scene, and a locked scene is hidden instead of destroyed', async () => {
  const first = await enter(City, city);
  const d3Scene = first.getD3Scene();
  // Same file, other class: the file is passed as the kept URL, so the first controller lets go of
  // its scene without freeing it.
  const second = await enter(Fight, city);
  expect([first.isDestroyed, second.getD3Scene() === d3Scene, d3Scene?.destroyed]).toEqual([true, true, false]);

  second.lock = true;
  await enter(City, wood);
  expect([second.isDestroyed, second.node.visible]).toEqual([false, false]);
  expect(await enter(Fight, city)).toBe(second);
  expect(second.node.visible).toBe(true);
});

test('closing a scene while its shaders compile ends its request and the loading view', async () => {
  const view = { onUpdateUI: vi.fn() };
  const freeUI = vi.fn();
  setManagers({ uiMgr: { showUIAsync: async () => view, freeUI } });
  const compile = vi.spyOn(variants, 'compile').mockReturnValue(50);
  await new Promise<void>((resolve) => {
    // Loads the files beforehand, so the request below is held up by its shaders and not by the
    // files.
    m.yd3Mgr.loadD3([city, ...heroes], resolve);
    void settle();
  });
  const load = m.yd3Mgr.loadScene(City, city, heroes, UIBaseComp);
  await until(() => view.onUpdateUI.mock.calls.length > 0);
  // Closing drops the opening, which resolves the request with "dropped", and `LOADED` is emitted
  // only for "shown".
  m.yd3Mgr.closeCurShowScene(true);
  expect(await load).toBe('dropped');
  expect(freeUI).toHaveBeenCalledExactlyOnceWith(view);
  expect(loaded).not.toHaveBeenCalled();
  compile.mockRestore();
});

test('the file of a closed scene is freed after 10 s, unless it is shown again', async () => {
  for (const returns of [false, true]) {
    const scene = await enter(City, city);
    m.yd3Mgr.closeCurShowScene(false);
    // The controller counts as destroyed as soon as it gives up its scene, although the file stays
    // loaded until the timer fires.
    expect(scene.isDestroyed).toBe(true);
    if (returns) await enter(Fight, city);
    else await enter(Fight, wood);
    // The frames run by `enter` add a few milliseconds to the 9000, which stays below the delay of
    // 10,000; the next 1000 pass it.
    stage.update(9000);
    expect(loader.isLoaded(city)).toBe(true);
    stage.update(1000);
    expect(loader.isLoaded(city)).toBe(returns);
  }
});
