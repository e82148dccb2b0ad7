/*
 * Checks how taps, NPC goals, opening views and the joystick move the leader. Before each test a
 * new game enters map 401001. The tests then simulate pointer input or emit view events, let the
 * world advance with `run`, and compare positions, callback counts and the messages recorded as
 * sent to the server.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { loader } from '#assets';
import { DisplayNode, stage } from '#engine';
import { RollMsgUI } from '#src/Bus/BroadCast/RollMsgUI';
import { settle } from '#src/d3/testD3';
import { SceneMsg } from '#src/proto';
import { LayerType } from '#src/ui/layers/LayerType';
import { RoleCtrlViewUI } from '#src/ui/scenes/common/RoleCtrlViewUI';
import { UIPanel } from '#src/ui/view/UIPanel';
import type { Entity } from '../core';
import type { ECSCtrl } from '../ECSCtrl';
import type { MultiPlayerShowScene } from '../MultiPlayerShowScene';
import { giveNode, openCtrl, placeOf, run, whileRunning } from '../testCtrl';

let game: Awaited<ReturnType<typeof openCtrl>>;
let ctrl: ECSCtrl;
let leader: Entity;

beforeEach(async () => {
  stage.size(750, 1334);
  game = await openCtrl();
  ({ ctrl } = game);
  await whileRunning(ctrl.onEnterSafeMap(401001));
  leader = giveNode(ctrl.getLeader());
  // Drops the messages sent while entering, so that `steps` sees those of the test alone.
  game.server.sent.length = 0;
});

const steps = () => game.server.sent.filter(([id]) => id === SceneMsg.move).map(([, cell]) => cell);

function tap(x: number, y: number): void {
  stage.pointer.press(x, y);
  stage.pointer.release(x, y);
}

/** Puts a view on a layer and emits the show event, as real views do. */
function show(layer: LayerType, width = 750, height = 1334, view: UIPanel = new UIPanel()): DisplayNode {
  view.layerType = layer;
  m.uiMgr.getUI = () => view as never;
  const node = new DisplayNode();
  node.size(width, height);
  // The node must not take pointer input. Otherwise a joystick that doesn't react could be merely
  // covered, not disabled.
  node.mouseEnabled = false;
  m.gLayerMgr.addToLayerByType(node, layer);
  m.gEventMgr.event('UI_SHOWED', { typeKey: 'View' });
  return node;
}

test('a tap on the ground makes the leader walk there, and the steps are sent to the server', () => {
  tap(375, 300);
  const scene = ctrl.getCurScene() as MultiPlayerShowScene;
  const { x, y } = scene.onClickTerrain()!;
  expect(ctrl.isInPlayerCtrl).toBe(true);
  run(8);
  const { x: atX, y: atY } = ctrl.getLeaderPos()!;
  expect([atX, atY, ctrl.isInPlayerCtrl]).toEqual([expect.closeTo(x), expect.closeTo(y), false]);
  const sent = steps();
  expect(sent.length).toBeGreaterThan(5);
  // Cells on the server have x mirrored and are rounded down: a leader at (-23, 20.5) is in cell
  // (23, 20).
  expect(sent.at(-1)).toEqual({ x: Math.floor(-atX), y: Math.floor(atY) });
  run(1);
  expect(steps()).toHaveLength(sent.length);
});

test('the leader walks up to an NPC, and the callback runs on arrival', () => {
  const arrived = vi.fn();
  ctrl.gotoNPC(44101, arrived);
  expect(arrived).not.toHaveBeenCalled();
  run(2);
  expect([arrived.mock.calls.length, placeOf(leader)]).toEqual([1, [-23, 20.5]]);
  // The leader already stands within reach, so the callback runs during the call, without `run`.
  ctrl.gotoNPC(44101, arrived);
  expect(arrived).toHaveBeenCalledTimes(2);
  // This map has no point for id 5, so the call only logs an error and the count stays at 2.
  ctrl.gotoNPC(5, arrived);
  expect(arrived).toHaveBeenCalledTimes(2);
});

test.each([
  { name: 'a screen', act: () => void show(LayerType.PopUpUILayer, 300, 300), arrivals: 0, stops: 1 },
  { name: 'an effect', act: () => void show(LayerType.EffectLayer), arrivals: 1, stops: 0 },
  {
    name: 'an announcement',
    act: () => void show(LayerType.GuideUILayer, 700, 32, new RollMsgUI()),
    arrivals: 1,
    stops: 0,
  },
  { name: 'a tap elsewhere', act: () => tap(375, 300), arrivals: 0, stops: 0 },
])('$name on the way to an NPC: $arrivals arrivals, $stops stops', ({ act, arrivals, stops }) => {
  const arrived = vi.fn();
  const stopped = vi.fn();
  ctrl.gotoNPC(44101, arrived);
  // Has to follow `gotoNPC`, which clears the stop callback of an earlier walk.
  ctrl.ifStopped(stopped);
  run(0.2);
  act();
  run(9);
  // A screen that opens after the walk is over must not change the counts, because the walk's
  // callbacks are gone by then.
  show(LayerType.PopUpUILayer);
  expect([arrived.mock.calls.length, stopped.mock.calls.length]).toEqual([arrivals, stops]);
});

test('the joystick moves the leader until it is released', () => {
  stage.pointer.press(300, 900);
  stage.pointer.move(400, 900);
  expect(ctrl.isInPlayerCtrl).toBe(true);
  run(1);
  const there = placeOf(leader)!;
  // Shows that the leader has left x = -20.5. Otherwise the check after the release would also
  // pass for one that never moved.
  expect(there[0]).not.toBe(-20.5);
  stage.pointer.release(400, 900);
  run(1);
  expect([placeOf(leader), ctrl.isInPlayerCtrl]).toEqual([there, false]);
});

test('a joystick whose picture has failed to load at first is there on the next map', async () => {
  // Pictures cached by earlier tests would hide the failure, so they have to be loaded anew.
  for (const path of RoleCtrlViewUI.ress) loader.clear(path);
  let isLineLost = true;
  game = await openCtrl((url) => isLineLost && url.includes('rocker'));
  ({ ctrl } = game);
  const steers = async (mapId: number) => {
    await whileRunning(ctrl.onEnterSafeMap(mapId));
    // Entering doesn't wait for the joystick, so its loading has to settle before the press.
    await settle();
    stage.pointer.press(300, 900);
    stage.pointer.move(400, 900);
    // Read before the release, which resets it to false.
    const isSteered = ctrl.isInPlayerCtrl;
    stage.pointer.release(400, 900);
    return isSteered;
  };
  expect(await steers(401001)).toBe(false);
  isLineLost = false;
  expect(await steers(411001)).toBe(true);
});

test('leaving a map with the joystick held ends its movement', async () => {
  stage.pointer.press(300, 900);
  stage.pointer.move(400, 900);
  await whileRunning(ctrl.onEnterSafeMap(411001));
  giveNode(leader);
  stage.pointer.release(400, 900);
  expect([placeOf(leader), ctrl.isInPlayerCtrl]).toEqual([[-5.5, 5.5], false]);
  // Reaching an exact point, 4 to the left of the spawn point, shows that no joystick direction is
  // still applied.
  ctrl.moveTo({ x: -9.5, y: 5.5 });
  run(3);
  expect(placeOf(leader)).toEqual([-9.5, 5.5]);
});

// The first two views cover the screen, and 700 × 1300 is just enough. A height of 900 is too
// small, and `PageLayer` is not among the layers that `checkHasMask` goes through.
test.each([
  { layer: LayerType.OverPageUILayer, width: 750, height: 1334, steers: false },
  { layer: LayerType.MaskUILayer, width: 700, height: 1300, steers: false },
  { layer: LayerType.PopUpUILayer, width: 750, height: 900, steers: true },
  { layer: LayerType.PageLayer, width: 750, height: 1334, steers: true },
])(
  'the joystick works under a view of $width × $height on layer $layer: $steers',
  ({ layer, width, height, steers }) => {
    const view = show(layer, width, height);
    const steer = () => {
      stage.pointer.press(300, 900);
      stage.pointer.move(400, 900);
      const isSteered = ctrl.isInPlayerCtrl;
      stage.pointer.release(400, 900);
      return isSteered;
    };
    expect(steer()).toBe(steers);
    view.removeSelf();
    // Cover is checked again on this event. Removing the node alone would leave the joystick
    // disabled.
    m.gEventMgr.event('UI_HIDED', { typeKey: 'View' });
    expect(steer()).toBe(true);
  },
);
