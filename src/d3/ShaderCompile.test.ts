/*
 * Checks when ShaderCompile calls `done` and how it spreads its work over frames. The real compile
 * call is replaced by one that reports a fixed cost, so the number of passes that fit into a frame
 * is exact. Requests need a current scene, which showScene provides and the clean-up closes again.
 */
import { afterEach, beforeEach, expect, type MockInstance, test, vi } from 'vitest';
import { variants } from '#d3';
import { ShaderCompile } from './ShaderCompile';
import { BaseShowScene } from './scene/BaseShowScene';
import { SceneEvent } from './sceneEvents';
import { frame, openD3, settle } from './testD3';

const [hero, wolf, bear] = ['hero', 'wolf', 'bear'].map((name) => `d3Res/d3Models/${name}.lh`) as [
  string,
  string,
  string,
];
let compile: MockInstance<typeof variants.compile>;

beforeEach(async () => {
  openD3();
  await settle();
  // Each pass claims to take 15 ms. The budget of 20 is checked after a pass, so two of them fit
  // into one frame.
  compile = vi.spyOn(variants, 'compile').mockReturnValue(15);
});
afterEach(() => {
  m.yd3Mgr.closeCurShowScene();
  compile.mockRestore();
});

async function showScene(): Promise<void> {
  void m.yd3Mgr.loadScene(BaseShowScene, '');
  await settle();
}

test('without a scene, or with nothing to compile, a request is done at once', async () => {
  const done = vi.fn();
  // With the model loaded, only the lack of a scene can leave the request without work.
  m.resMgr.load([hero]);
  await settle();
  ShaderCompile.addShaderCompile({ urls: [hero], done });
  expect(done).toHaveBeenCalledOnce();
  await showScene();
  ShaderCompile.addShaderCompile({ urls: ['d3Res/d3Scenes/city.ls'], done });
  // An empty list ends in loadD3 itself and never reaches ShaderCompile.
  m.yd3Mgr.loadD3([], done);
  expect(done).toHaveBeenCalledTimes(3);
  expect(compile).not.toHaveBeenCalled();
});

test('shaders compile for about 20 ms a frame, one request after the other', async () => {
  m.resMgr.load([hero, wolf, bear]);
  await settle();
  await showScene();
  const progress: number[] = [];
  m.gEventMgr.on(SceneEvent.SHADER_COMPILE, (share: number) => progress.push(Math.round(share * 100)));
  const order: string[] = [];
  ShaderCompile.addShaderCompile({ urls: [hero, wolf, bear], done: () => order.push('first') });
  ShaderCompile.addShaderCompile({ urls: [hero], done: () => order.push('second') });
  frame();
  // After 15 ms the loop goes on, and after 30 it stops, with 1/3 and 2/3 of the passes done.
  expect([progress, order]).toEqual([[33, 67], []]);
  frame();
  // The last pass leaves budget over, but the second request still waits for the next frame.
  expect([progress, order]).toEqual([[33, 67, 100], ['first']]);
  frame();
  expect(order).toEqual(['first', 'second']);
  frame();
  // Three passes for the first request and one for the second. The extra frame finds the queue
  // empty.
  expect(compile).toHaveBeenCalledTimes(4);
});
