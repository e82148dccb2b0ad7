/*
 * Checks the HUD system against a real world, stage and pool: where views are placed, when they
 * are updated, how they are reused and who receives a tap. Each test gets a fresh setup from
 * openHuds and adds its own figures. Placement is deferred within a frame, so tests of positions
 * run both world.frame and frame. Tests that depend on the model also wait with settle between two
 * world frames.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { type DisplayNode, stage } from '#engine';
import { frame, settle } from '#src/d3/testD3';
import { AnimComp, EAFCompType, type ECSWorld, HUD_TYPE, ROLE_TYPE, RoleStateComp } from '../core';
import { EMapCollider } from '../EMapCollider';
import type { RenderSystem } from '../render/RenderSystem';
import { FLOAT_LABEL } from './HitLabelBox';
import { EEntityClickPos, HUDSystem } from './HUDSystem';
import { RoleHUDUIView } from './RoleHUDUIView';
import { addFigure, hudOf, OWN_ID, openHuds } from './testHuds';

let world: ECSWorld;
let huds: HUDSystem;
let render: RenderSystem;
let root: DisplayNode;

beforeEach(async () => {
  ({ world, huds, render, root } = await openHuds());
});

/**
 * Shared by the tests, which spread it into a new object when they need a variation.
 */
const player = { hudType: HUD_TYPE.PLAYER, info: { nickName: '猎鹰', heroInfo: { heroId: 7 } } };

test('a HUD sits over the head, and moves only if the head has moved more than two points', async () => {
  const entity = addFigure(world, player);
  const view = hudOf(entity, RoleHUDUIView);
  expect([view.ui.parent, view.ui.name]).toEqual([root, `hud_${entity.id}`]);
  // 1.7 × 667 / 10 is 113.39, and divided by tan 30° (about 0.577) that is 196.4, so the head is
  // expected near y 470.6.
  expect(view.getPos()).toEqual({ x: 375, y: expect.closeTo(667 - (1.7 * 667) / 10 / Math.tan(Math.PI / 6)) });
  world.frame(0);
  await settle();
  world.frame(0);
  frame(0);
  // Spying starts only after the view has come to rest, so the moves during setup are not counted.
  const move = vi.spyOn(view.ui, 'pos');
  const transform = entity[EAFCompType.Transform]!;
  // By the scale of the expected position above, one scene unit is about 115.5 points. A step to
  // 0.015 moves the head 1.7 points, inside the dead band, and 0.05 moves it 5.8 points. The
  // counts are totals, not counts per step.
  for (const [x, moves] of [
    [0.015, 0],
    [0.05, 1],
  ] as const) {
    transform.x = x;
    // The view follows in the same frame as the model.
    world.frame(0);
    frame(0);
    expect(move).toHaveBeenCalledTimes(moves);
  }
});

test('hiding and showing figures a hundred times leaves one HUD for each', () => {
  const entities = [player, player, { ...player, hudType: HUD_TYPE.NB_MONSTER }].map((one) => addFigure(world, one));
  for (let i = 0; i < 100; i++) {
    RoleStateComp.unableShowEntity(world, entities);
    // The views leave the root at once, without waiting for a frame.
    expect(root.numChildren).toBe(0);
    RoleStateComp.enableShowEntity(world, entities);
    world.frame(0.016);
  }
  expect(root.numChildren).toBe(3);
  // Both player views are in use at the end. An idle one here would mean that a round had built a
  // view too many.
  expect(m.gPoolMgr.getPool('RoleHUDUIView')).toHaveLength(0);
});

test('damage numbers work before any role has a HUD, and return to their pool', () => {
  const boss = addFigure(world, { hudType: HUD_TYPE.BossFightHud });
  const view = boss[EAFCompType.RoleHUDComp]!.uiCtrl!;
  for (let i = 0; i < 3; i++) view.floatText(undefined, 2, -5);
  // One boss view and three numbers.
  expect(root.numChildren).toBe(4);
  // The frames have to outlast the longest flight of a number: 350 ms out, a pause of up to 200 ms
  // and a fade of 300 ms.
  for (let i = 0; i < 100; i++) frame(10);
  expect([root.numChildren, m.gPoolMgr.getPool(FLOAT_LABEL)?.length]).toEqual([1, 3]);
});

test('the HUD of a dead figure is not updated, except for a boss that respawns', () => {
  const entity = addFigure(world, player);
  const update = vi.spyOn(hudOf(entity, RoleHUDUIView), 'updateView');
  AnimComp.setEntityAnimType(entity, 'dead');
  world.frame(0.016);
  expect(update).not.toHaveBeenCalled();
  // 0 is chosen because it is falsy: a countdown that has run out must still count as a countdown.
  entity[EAFCompType.RoleInfoComp]!.info.countdownTime = 0;
  world.frame(0.016);
  expect(update).toHaveBeenCalledOnce();
  // A lock stops updates even with a countdown, so the total stays at one.
  entity.lock = true;
  world.frame(0.016);
  expect(update).toHaveBeenCalledOnce();
});

test('a tap on a body or a name selects the first figure under the pointer', async () => {
  render.enableCollider(EMapCollider.all);
  // Both figures stand in the same place, so only their order in the entity list can decide.
  const [first] = [addFigure(world, player), addFigure(world, player)];
  world.frame(0);
  await settle();
  world.frame(0);
  const taps: unknown[] = [];
  const listener = ([id, info, position]: [number, object, EEntityClickPos]) => taps.push([id, info, position]);
  HUDSystem.onClickPlayer.add(listener);
  // No figure is under this point, so the system must report that the tap is still free.
  stage.pointer.move(10, 10);
  expect(huds.checkClickEntity()).toBe(false);
  stage.pointer.move(375, 640);
  expect(huds.checkClickEntity()).toBe(true);
  const stopPropagation = vi.fn();
  hudOf(first!, RoleHUDUIView).ui.box_cont.event('down', { stopPropagation });
  // The signal is static and would carry the listener over into the following tests.
  HUDSystem.onClickPlayer.removeAll();
  expect(taps).toEqual([
    [first!.id, player.info, EEntityClickPos.body],
    [first!.id, player.info, EEntityClickPos.title],
  ]);
  expect(stopPropagation).toHaveBeenCalledOnce();
});

test('a tap beside a name, but inside its box, goes to the figure behind it', async () => {
  render.enableCollider(EMapCollider.all);
  addFigure(world, player);
  const front = addFigure(world, player);
  // Moves the second figure aside, so that the pointer can be over the first one's body without
  // touching the second.
  front[EAFCompType.Transform]!.x = 3;
  world.frame(0);
  await settle();
  world.frame(0);
  const stopped = [
    [375, 640],
    [10, 10],
  ].map(([x, y]) => {
    // The first pointer position lies on the other figure, so the name box lets the event pass. At
    // the second there is no figure, so the box keeps the tap and stops the event.
    const stopPropagation = vi.fn();
    stage.pointer.move(x!, y!);
    hudOf(front, RoleHUDUIView).ui.box_cont.event('down', { stopPropagation });
    return stopPropagation.mock.calls.length;
  });
  expect(stopped).toEqual([0, 1]);
});

test("a tap on the player's own name or body lets him walk there", async () => {
  render.enableCollider(EMapCollider.all);
  const own = addFigure(world, { ...player, info: { ...player.info, uid: OWN_ID } });
  world.frame(0);
  await settle();
  world.frame(0);
  stage.pointer.move(375, 640);
  const { ui } = hudOf(own, RoleHUDUIView);
  // The pointer is on the body, yet the tap is reported as free, and the name box does not catch
  // it either.
  expect([huds.checkClickEntity(), ui.mouseThrough, ui.box_cont.mouseEnabled]).toEqual([false, true, false]);
});

test('roles that cannot be tapped let taps through', () => {
  // No frame is run, so the flags must already be right when the view is initialised.
  const entity = addFigure(world, { ...player, roleType: ROLE_TYPE.NPC });
  const { ui } = hudOf(entity, RoleHUDUIView);
  expect([ui.mouseThrough, ui.box_cont.mouseEnabled]).toEqual([true, false]);
});
