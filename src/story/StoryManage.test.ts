/*
 * Runs small node trees through a real `StoryManage` and checks the marks, figures, cameras and
 * clocks they leave behind. A test hands its tree to `play`, which puts it in `data`; the replaced
 * loader host serves that as the story's graph file, and the fake tables lead from a story id to
 * it. Marks open a fake screen that appends to `steps`, so the order of `steps` is the order of
 * play. Two clocks move separately: `run` advances the game, while `pass` calls the registered
 * loops with real milliseconds.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { loader } from '#assets';
import { AnimationClip3D, Animator, AnimatorState } from '#d3';
import { timer } from '#engine';
import { SceneEvent } from '#src/d3/sceneEvents';
import { settle } from '#src/d3/testD3';
import { EAFCompType, type Entity } from '#src/ecs/core';
import { nodeOf } from '#src/ecs/LECSNode';
import { giveNode, openCtrl, run, whileRunning } from '#src/ecs/testCtrl';
import { useTables } from '#src/ecs/testTables';
import { setManagers } from '#src/framework/testManagers';
import type { Looping } from '#src/framework/time/RuntimeMgr';
import { CAMERA_TRACKS, STORY_CAMERA, type StoryNode, StoryNodeID, type StoryProps, type Tracks } from './graph';
import { StoryManage } from './StoryManage';

const { ANIMATOR, CAMERA, DESTROY, END, HIDEMODEL, MODEL, MOVE, OPENUI, TIME, TIMESCALE, VARIABLES, VIBRATE } =
  StoryNodeID;
/**
 * Story ids in the fake `cfg_story`. OVERLAY has no map and so needs a current scene, TWIN differs
 * from OWN_SCENE only in its id, GONE names a file without content here, and NO_SCENE has a map
 * whose file is missing.
 */
const [OVERLAY, OWN_SCENE, GONE, TWIN, NO_SCENE] = [1, 2, 3, 15, 16];
const [ANN, BOB] = [501, 502];

/** Ids of the marks that the stories have reached, and what else a test notes. */
let steps: (number | string)[];
let loops: Set<Looping>;
/**
 * Read only when the graph file is requested, so it must be set before `startup`. A second story
 * in the same test also has to clear the loader's copy, or it would get the first tree again.
 */
let data: StoryNode;
const tracks: Tracks = {};

const node = <Type extends StoryNodeID>(type: Type, props: StoryProps[Type], ...child: StoryNode[]) =>
  ({ type, props, child }) as StoryNode<Type>;
/** Builds a node that records its id when the story reaches it. */
const mark = (id: number, ...child: StoryNode[]) => node(OPENUI, { id }, ...child);
const end = node(END, { isDestroy: true });
/**
 * All three coordinates differ and none is zero, so a swapped or unmirrored axis shows up in the
 * position checks.
 */
const figure = (mon_id: number, ...child: StoryNode[]) =>
  node(MODEL, { mon_id, coordinate: [3, 1.5, -7], towards_coordinate: [0, 30, 0] }, ...child);

/** Advances real time, as the page's frames report it. */
function pass(ms: number): void {
  // Iterates over a copy because a callback may register or remove loops. A loop added during this
  // pass would otherwise receive the same milliseconds at once.
  for (const object of [...loops]) object.onLoop?.(ms);
}

beforeEach(async () => {
  await openCtrl();
  steps = [];
  loops = new Set();
  const { host } = loader;
  const files: Record<string, () => unknown> = { graph: () => ({ id: 'graph', data }), CameraTrackData: () => tracks };
  loader.host = {
    ...host,
    text: async (url) => {
      // The file's base name picks the entry: `gameConfigs/story/graph.json` gives `graph`. A name
      // without an entry, such as `lost`, goes on to the original host.
      const file = files[/story\/(\w+)\.json/.exec(url)?.[1] ?? ''];
      return file ? JSON.stringify(file()) : host.text(url);
    },
  };
  for (const url of ['graph', 'lost'].map((name) => `gameConfigs/story/${name}.json`)) loader.clear(url);
  loader.clear(CAMERA_TRACKS);
  useTables({
    cfg_story: [
      { id: OVERLAY, config_name: 'graph', type: 2 },
      { id: OWN_SCENE, config_name: 'graph', map_id: 9 },
      { id: GONE, config_name: 'lost' },
      { id: TWIN, config_name: 'graph', map_id: 9 },
      { id: NO_SCENE, config_name: 'graph', map_id: 10 },
    ],
    cfg_map: [
      { id: 9, mapUrl: 'd3Res/d3Scenes/town.ls' },
      { id: 10, mapUrl: 'd3Res/d3Scenes/gone.ls' },
    ],
    cfg_monster: [ANN, BOB].map((id) => ({ id, monstername: `${id}`, monstertype: 4, profession: 1 })),
    cfg_hero: [{ id: 1, type: 1, name: '', model_id: 1 }],
    cfg_mode: [{ id: 1, url: 'model1.lh' }],
    cfg_uiview: [
      ...[1, 2, 3, 4, 5].map((id) => ({ id, name: '', module: 'bag_m', openfunc: 'showBag', openParam: id })),
      { id: 9, name: 'nothing to open' },
    ],
  });
  const ui = { showUI: vi.fn(), hideUI: vi.fn(), hideCurShowUI: vi.fn(), showLastCurShow: vi.fn() };
  Object.assign(m.uiMgr, ui, { isShowing: () => false });
  const rtMgr = { add: (one: Looping) => loops.add(one), remove: (one: Looping) => loops.delete(one) };
  // Stands in for an opened screen. Once a screen has been opened, `openUI` leaves the children to
  // it, so this function must play them itself or the story would stop at the first mark.
  const note = ({ child = [] }: StoryNode, id: number) => {
    steps.push(id);
    for (const next of child) m.story_m.parseData(next);
  };
  setManagers({ rtMgr, bag_m: { showBag: note }, story_m: new StoryManage() });
});

afterEach(() => void vi.useRealTimers());

/** Starts a story and waits until its first nodes have played. */
async function play(graph: StoryNode, id = OWN_SCENE): Promise<void> {
  data = graph;
  await whileRunning(m.story_m.startup(id));
  // The first nodes play 100 ms after `startup` has resolved; 0.2 s of game time gets past that
  // delay.
  run(0.2);
}

const modelsOf = (id: number): readonly Entity[] => m.story_m.getNode(MODEL).getIEntities(id) ?? [];

test('child nodes start when their parent is done, siblings at once, and a screen that cannot open is skipped', async () => {
  // Mark 9 has a row without a function to open, so its child 2 plays directly. The two-second
  // wait holds back only mark 4, which gives 1, 2, 3 at first.
  await play(mark(1, node(TIME, { time: 2 }, mark(4, end)), mark(9, mark(2)), mark(3)));
  expect(steps).toEqual([1, 2, 3]);
  const ended = vi.fn();
  void m.story_m.finish().then(ended);
  pass(1999);
  expect([steps.at(-1), m.story_m.playing]).toEqual([3, true]);
  pass(1);
  // The end is carried out in a microtask, so `playing` turns false only after the pending
  // promises have run.
  await settle();
  expect([steps.at(-1), m.story_m.playing, ended.mock.calls.length]).toEqual([4, false, 1]);
});

test.each([
  ['has no row', 77],
  ['has no file', GONE],
  ['has no scene', OVERLAY],
])('a story that %s ends at once', async (_, id) => {
  // Without a current scene, the story that has no map of its own cannot begin either. The other
  // two rows fail earlier, at the table row or the file.
  m.yd3Mgr.closeCurShowScene();
  await play(mark(1), id);
  expect([m.story_m.playing, steps]).toEqual([false, []]);
  await m.story_m.finish();
});

test.each([
  ['its own scene', OWN_SCENE, ['cover', 'leave', 'scene', 'uncover', 1]],
  ['a scene that cannot be loaded, which leaves the player in the old one', NO_SCENE, ['cover', 'uncover']],
])('the change to %s is hidden until the story begins or has failed', async (_, id, order) => {
  const note = (step: string) => () => void steps.push(step);
  Object.assign(m.YMain, { isPreloading: false });
  Object.assign(m.uiMgr, { showUI: note('cover'), hideUI: note('uncover'), updateUI: () => {}, showUIAsync: () => {} });
  m.gEventMgr.on(SceneEvent.LOADED, note('scene'));
  data = mark(1);
  const hasBegun = await whileRunning(m.story_m.startup(id, async () => note('leave')()));
  // `leave` is called only after the scene file has arrived, so it appears in exactly the row
  // whose story begins.
  expect(hasBegun).toBe(order.includes('leave'));
  run(0.2);
  expect(steps).toEqual(order);
});

test('a story that begins during another one ends for both callers', async () => {
  await play(mark(1));
  const first = m.story_m.finish();
  loader.clear('gameConfigs/story/graph.json');
  await play(mark(2, node(TIME, { time: 0 }, end)));
  const second = m.story_m.finish();
  // The first story never ends by itself. Both `finish` calls share one promise, so the single END
  // of the second story resolves both.
  pass(16);
  await Promise.all([first, second]);
  expect(m.story_m.playing).toBe(false);
});

test('the files of several stories are listed once, without those of the leader', async () => {
  data = figure(ANN, figure(-1), figure(ANN), node(CAMERA, { traceName: 'a' }));
  const list = await whileRunning(m.story_m.getResList([OWN_SCENE, TWIN, 77]));
  // ANN occurs twice in a tree that two stories share, yet her model is listed once. Id 77 has no
  // row and is skipped.
  expect(list).toEqual([['d3Res/d3Models/model1.lh', CAMERA_TRACKS], [], ['d3Res/d3Scenes/town.ls']]);
});

test('story figures stand at mirrored positions, act as groups, and are removed with the story', async () => {
  await play(figure(ANN, figure(ANN), figure(BOB), node(HIDEMODEL, { id: [ANN], op: 1 })));
  const [one, other] = modelsOf(ANN);
  // From [3, 1.5, -7] and a turn of 30, x becomes -3 and the turn -30. The entity's y holds the
  // scene's z, and its height the scene's y.
  expect(one![EAFCompType.Transform]).toMatchObject({ x: -3, y: -7, height: 1.5, rotation: -30 });
  expect(nodeOf(one)!.Pos).toMatchObject({ x: -3, y: 1.5, z: -7 });
  expect([one, other].map((entity) => nodeOf(entity)!.active)).toEqual([false, false]);

  // Id 999 has no figures; that must neither throw nor keep the child mark from playing.
  m.story_m.parseData(node(DESTROY, { mon_id: [ANN, 999] }, mark(1)));
  expect([modelsOf(ANN).length, modelsOf(BOB).length, steps]).toEqual([0, 1, [1]]);
  const bob = modelsOf(BOB)[0]!;
  m.story_m.parseData(end);
  // The last frame is drawn with the story's figures.
  expect(modelsOf(BOB).length).toBe(1);
  await settle();
  expect([modelsOf(BOB).length, m.ecsCtrl.world.getEntityById(bob.id)]).toEqual([0, undefined]);
});

test('figures that a story leaves stay in sight until the next story in the same scene has begun', async () => {
  await play(figure(ANN));
  const ann = modelsOf(ANN)[0]!;
  m.story_m.parseData(node(END, { isDestroy: false }));
  await settle();
  data = figure(BOB);
  loader.clear('gameConfigs/story/graph.json');
  await whileRunning(m.story_m.startup(TWIN));
  const camera = m.yd3Mgr.getCurShowScene()!.getCamera()!;
  // `startup` has resolved, but the first nodes are still waiting for their timer. The old figure
  // and the camera have to stay on until then, or the player would see an empty picture.
  expect([nodeOf(ann)?.active, camera.active]).toEqual([true, true]);
  run(0.2);
  expect([modelsOf(ANN).length, modelsOf(BOB).length]).toEqual([0, 1]);
  expect(m.ecsCtrl.world.getEntityById(ann.id)).toBeUndefined();
});

test('a story animation plays once and holds its end, and loops again after the story', async () => {
  await play(figure(ANN));
  const model = nodeOf(modelsOf(ANN)[0])!;
  m.story_m.parseData(node(ANIMATOR, { mon_id: ANN, clipname: 'run', loop: 0 }, mark(1)));
  run(1.5);
  expect([model.isAnimPlaying('run'), model.getAnimClip('run')!.looping, steps]).toEqual([true, false, [1]]);
  // Without `isDestroy` the nodes are reset and the figure stays, so its clip can still be
  // examined afterwards.
  m.story_m.parseData(node(END, {}));
  await settle();
  expect(model.getAnimClip('run')!.looping).toBe(true);
});

test('the next node starts when a camera animation ends or is replaced', async () => {
  await play(node(CAMERA, {}));
  vi.useFakeTimers({ toFake: ['setTimeout'] });
  const { layers } = m.story_m.getNode(CAMERA).myCamera!.addComponent(Animator);
  for (const name of ['there', 'back']) {
    layers[0]!.states.push(new AnimatorState(name, new AnimationClip3D(name, 1, false, [])));
  }
  const fly = (clipname: string, id: number) =>
    m.story_m.parseData(node(ANIMATOR, { mon_id: STORY_CAMERA, clipname }, mark(id)));
  fly('there', 1);
  run(0.5);
  fly('back', 2);
  vi.advanceTimersByTime(100);
  // `back` has cut off `there` halfway, which counts as the end of `there` and releases mark 1.
  // Mark 2 must wait until `back` itself has finished.
  expect(steps).toEqual([1]);
  run(1.1);
  vi.advanceTimersByTime(100);
  expect(steps).toEqual([1, 2]);
});

test('the walk of a group ends when its first figure arrives, and a new walk replaces the old one', async () => {
  const walk = (x: number, id: number) => {
    const way = { mon_id: ANN, speed: 5, coordinate: [x, 0, 0], towards_coordinate: [0, 90, 0] } as const;
    return node(MOVE, way, mark(id));
  };
  await play(figure(ANN, figure(ANN)));
  modelsOf(ANN).forEach(giveNode);
  m.story_m.parseData(walk(50, 1));
  run(0.5);
  m.story_m.parseData(walk(3, 2));
  run(3);
  // Mark 1 is missing because its walk was replaced, and 2 appears once although two figures walk.
  expect(steps).toEqual([2]);
  expect(modelsOf(ANN)[0]![EAFCompType.Transform]!.rotation).toBe(-90);
});

test('slow motion and camera shakes run in real time and are reset at their end', async () => {
  await play(node(CAMERA, {}));
  const { transform } = m.story_m.getNode(CAMERA).myCamera!;
  const before = transform.position;
  m.story_m.parseData(node(TIMESCALE, { timeScale: 0.2, lastTime: 1 }, mark(1)));
  m.story_m.parseData(node(VIBRATE, { strength: 2, lastTime: 1 }, mark(2)));
  expect(timer.scale).toBe(0.2);
  let farthest = 0;
  // 59 frames make about 983 ms, just short of the one second that both effects last. The 20 ms
  // after the loop bring it to about 1003 ms and end both.
  for (let frames = 0; frames < 59; frames++) {
    run(1 / 60);
    pass(1000 / 60);
    farthest = Math.max(farthest, transform.position.distanceTo(before));
  }
  expect(farthest).toBeGreaterThan(0);
  expect(farthest).toBeLessThanOrEqual(2);
  pass(20);
  expect([timer.scale, transform.position.distanceTo(before), steps.toSorted()]).toEqual([1, 0, [1, 2]]);
});

test('nodes that a story stores in a variable can be played again', async () => {
  await play(node(VARIABLES, { node: '@next', id: ANN }, mark(1), mark(2)));
  const variables = m.story_m.getNode(VARIABLES);
  for (const next of variables.getSteps('node')!) m.story_m.parseData(next);
  // The children play once in the normal course and again from the variable, which gives 1, 2, 1,
  // 2. A plain value such as `id` is stored as it is.
  expect([steps, variables.getValue('id')]).toEqual([[1, 2, 1, 2], ANN]);
});
