/*
 * Runs the stunts in a real battle map and checks what they do to the camera and the engine's
 * clock. Each test gets a new `BattleStunt` and a newly entered map, whose loading includes the
 * stunt's files. After that the host's timers are faked, so time passes only when a test advances
 * it. Afterwards the real timers and normal speed are restored for the next test.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { defineMaterial } from '#d3';
import { NodeEvent, NodePointerEvent, stage, timer } from '#engine';
import { CameraFollowScript } from '#src/d3/CameraFollowScript';
import { addCompTo } from '#src/d3/D3Util';
import { Material_MotionBlur } from '#src/d3/materials/MotionBlur';
import { BaseShowScene } from '#src/d3/scene/BaseShowScene';
import { frame } from '#src/d3/testD3';
import { ECSWorld, NODE } from '#src/ecs/core';
import { LECSNode } from '#src/ecs/LECSNode';
import { openCtrl, whileRunning } from '#src/ecs/testCtrl';
import { setManagers } from '#src/framework/testManagers';
import { BattleStunt } from './BattleStunt';

const { BLACKSCREEN, MOTIONBLUR, SCREENVIBRATE, TIMESCALE } = BattleStunt.STUNTID;
let stunt: BattleStunt;

beforeEach(async () => {
  await openCtrl();
  stunt = new BattleStunt();
  setManagers({ battle_m: { blackScreenPreloadRess: stunt.preload } });
  await whileRunning(m.ecsCtrl.onEnterBattleMap(BaseShowScene, 401001));
  // `performance` is faked too, because `DragRotation` measures its way back with
  // `performance.now()`.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'setInterval', 'clearInterval', 'performance'] });
});
afterEach(() => {
  vi.useRealTimers();
  timer.scale = 1;
});

const camera = () => m.yd3Mgr.getCurShowScene()!.getCamera()!;
const rounded = ({ x, y, z }: { x: number; y: number; z: number }) =>
  [x, y, z].map((value) => Math.round(value * 100) / 100);

/** Advances both clocks: tweens use the engine's, timeouts the host's. */
function pass(ms: number): void {
  // Small steps keep the two clocks within 10 ms of each other, so a timeout that follows a tween
  // starts at nearly the right time.
  for (let time = 0; time < ms; time += 10) {
    frame(10);
    vi.advanceTimersByTime(10);
  }
}

test('the screen darkens for a while, with an effect that was loaded with the map', () => {
  const before = camera().children.length;
  // A duration of 0 must not add the dark sheet, which would otherwise be a new child of the
  // camera.
  stunt.play(BLACKSCREEN, 0);
  expect(camera().children).toHaveLength(before);
  stunt.play(BLACKSCREEN, 300);
  expect(camera().children).toHaveLength(before + 1);
  pass(310);
  expect(camera().children).toHaveLength(before);
});

test('slow motion fades in, holds and returns to normal speed', () => {
  // The checks come at 250, 1150 and 1450 ms: after the 200 ms tween, before the hold ends at
  // about 1200 ms, and after the return to normal.
  stunt.play(TIMESCALE, 200, 0.2, 1000);
  pass(250);
  expect(timer.scale).toBeCloseTo(0.2);
  pass(900);
  expect(timer.scale).toBeCloseTo(0.2);
  pass(300);
  expect(timer.scale).toBe(1);
});

test('the camera shakes along its view and ends where it was', () => {
  const start = rounded(camera().transform.position);
  const ahead = camera().transform.position.add(camera().transform.getForward());
  stunt.play(SCREENVIBRATE, 1000, 1, 100);
  ECSWorld.onFrameUpdate.dispatch(0.1);
  expect(rounded(camera().transform.position)).toEqual(rounded(ahead));
  // The second shake starts while the first still has the camera displaced, so it must not take
  // that position as the one to return to.
  stunt.play(SCREENVIBRATE, 300);
  ECSWorld.onFrameUpdate.dispatch(0.05);
  vi.advanceTimersByTime(300);
  expect(rounded(camera().transform.position)).toEqual(start);
});

test('a blur in the next scene is shown, also if the last scene was closed during one', async () => {
  defineMaterial(Material_MotionBlur, ['vertex & fragment']);
  const blur = (): boolean => {
    const scene = m.yd3Mgr.getD3Scene()!;
    const node = m.yd3Mgr.inst3DSprite('d3Res/d3Effects/black_ground.lh', LECSNode)!;
    scene.addChild(node.sp);
    const entity = m.ecsCtrl.world.createEmptyEntity();
    entity[NODE] = node;
    stunt.play(MOTIONBLUR, 500, entity);
    // A blur shows in two places: the main camera renders into a texture, and a plane on layer 5,
    // the one `MotionBlur` uses, is in the scene.
    return camera().renderTarget !== null && scene.children.some(({ layer, renderer }) => layer === 5 && renderer);
  };
  expect(blur()).toBe(true);
  // No time has passed, so the first blur is still running and its plane is destroyed with the
  // scene. The next blur has to build a new one.
  m.yd3Mgr.closeCurShowScene(true);
  vi.useRealTimers();
  await whileRunning(m.ecsCtrl.onEnterBattleMap(BaseShowScene, 401001));
  expect(blur()).toBe(true);
});

test('a drag turns the camera up to a limit, and releasing it turns the camera back', () => {
  const script = addCompTo(camera(), CameraFollowScript);
  const place = () => rounded(camera().transform.position);
  script.setFollowLerp([-12.9, 14.25, -11.6]);
  script.updateAround();
  const start = place();
  const sendPointer = (kind: string) => m.gEventMgr.event('mouse_stage', new NodePointerEvent(kind, stage, 0, 0));
  const drag = (way: number) => {
    stage.mouseX += way;
    stage.event(NodeEvent.MOVE);
  };
  stunt.openRotateAround(undefined);
  sendPointer(NodeEvent.DOWN);
  // If anything were listening, 100 points would turn the camera by 0.4 radians, or about 23
  // degrees.
  drag(100);
  expect(place(), 'nobody to turn around').toEqual(start);

  stunt.openRotateAround(m.ecsCtrl.world.createEmptyEntity());
  frame(16);
  sendPointer(NodeEvent.DOWN);
  // Each move adds 10 * 0.004 = 0.04 radians. The limit of 35 degrees is about 0.611, so 15 moves
  // turn the camera by 0.6 radians, or 34.4 degrees, and the remaining ones are not applied.
  for (let i = 0; i < 30; i++) drag(10);
  const [x, , z] = camera().transform.position.toArray();
  const turned = Math.abs(Math.atan2(z!, x!) - Math.atan2(start[2]!, start[0]!));
  expect((turned * 180) / Math.PI).toBeGreaterThan(30);
  expect((turned * 180) / Math.PI).toBeLessThan(35);
  sendPointer(NodeEvent.UP);
  drag(100);
  // The way back takes 500 ms and advances in steps of 16 ms, so it is over by 512 ms.
  vi.advanceTimersByTime(600);
  expect(place()).toEqual(start);
});
