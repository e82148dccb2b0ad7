/*
 * Checks target, path and joystick walks by giving an order and then running a counted number of
 * ticks. Before each test the walker stands at the origin with speed 6, and a tick is a sixtieth
 * of a second, so a full step covers 0.1 units. Target and path orders only store where to go, and
 * the next tick sets out. Ends reported through the two static signals collect in one shared list,
 * which shows their order and any repeats.
 */
import { beforeEach, expect, test } from 'vitest';
import { AnimComp } from './AnimComp';
import { EAFCompType, getBaseComp, NODE } from './Component';
import type { ECSWorld } from './ECSWorld';
import type { Entity } from './Entity';
import type { FootShow } from './ModelShow';
import { MOTION_STATE } from './MotionComp';
import { MovementSystem } from './MovementSystem';
import { port } from './port';
import { ROLE_STATE, RoleStateComp } from './RoleStateComp';
import { addWalker, createTestWorld, placeOf, tick } from './testWorld';

let world: ECSWorld;
let walker: Entity;
let ends: string[];

beforeEach(() => {
  world = createTestWorld();
  walker = addWalker(world, 6, new AnimComp('idle'));
  ends = [];
  // The signals are static and outlive each world, so listeners of the previous test must go
  // first, or every end would be recorded more than once.
  MovementSystem.onEntityNavEnd.removeAll();
  MovementSystem.onEntityMoveEnd.removeAll();
  MovementSystem.onEntityNavEnd.add((id) => ends.push(`path ${id}`));
  MovementSystem.onEntityMoveEnd.add((id) => ends.push(`target ${id}`));
});

test('a figure walks straight to its target, then turns to the given point', () => {
  MovementSystem.setLookTarMove(walker, { x: 3, y: 4 }, { x: 4, y: 4 });
  tick(world);
  expect(walker[EAFCompType.Motion]).toMatchObject({ vx: 3.6, vy: 4.8, state: MOTION_STATE.MOVING });
  expect(walker[EAFCompType.Animation]!.animName).toBe('run');
  // The distance is 5, which takes 50 ticks in all. The last of them only puts the walker on the
  // target and zeroes its velocity; the arrival is reported one tick later.
  tick(world, 49);
  expect(placeOf(walker)).toMatchObject({ x: 3, y: 4 });
  expect(ends).toEqual([]);
  tick(world);
  expect(ends).toEqual([`target ${walker.id}`]);
  expect(walker[EAFCompType.Transform]!.rotation).toBeCloseTo(90, 1);
  expect(walker[EAFCompType.Animation]!.animName).toBe('idle');
});

// The table is built before any walker exists, so each order is a function that reads the variable
// when the test runs.
test.each([
  ['target', () => MovementSystem.setLookTarMove(walker, { x: 0, y: 0 })],
  ['path', () => MovementSystem.setNavMovePoints(walker, [{ x: 0, y: 0 }])],
])('a figure arrives at once at a %s where it stands', (end, order) => {
  order();
  tick(world, 3);
  expect(ends).toEqual([`${end} ${walker.id}`]);
});

// The new order sets the state to standing without touching velocity or animation. At distance 0
// the walker must therefore clear both itself, or it would run on the spot.
test('a running figure that is sent to its own position stops there', () => {
  MovementSystem.setLookTarMove(walker, { x: 3, y: 0 });
  tick(world, 5);
  const { x, y } = placeOf(walker);
  MovementSystem.setLookTarMove(walker, { x, y });
  tick(world, 5);
  expect(placeOf(walker)).toMatchObject({ x, y });
  expect(walker[EAFCompType.Motion]).toMatchObject({ vx: 0, vy: 0, state: MOTION_STATE.STAND });
  expect(walker[EAFCompType.Animation]!.animName).toBe('idle');
});

test('a stunned figure stands still, and then goes on to its target', () => {
  const state = new RoleStateComp(ROLE_STATE.FIGHT);
  world.addComp(walker, state);
  const anim = walker[EAFCompType.Animation]!;
  MovementSystem.setLookTarMove(walker, { x: 3, y: 0 });
  tick(world, 10);
  RoleStateComp.setEntityStateType(walker, ROLE_STATE.CONK);
  AnimComp.setAnimType(anim, 'stun');
  const { x } = placeOf(walker);
  // The pause also forgets the last target, which is what lets the unchanged target count as new
  // once the stun ends.
  tick(world, 60);
  expect([placeOf(walker).x, anim.animName]).toEqual([x, 'stun']);
  RoleStateComp.removeEntityState(walker, ROLE_STATE.CONK);
  expect(anim.animName).toBe('idle');
  tick(world);
  expect(anim.animName).toBe('run');
  tick(world, 60);
  expect([placeOf(walker).x, ends]).toEqual([3, [`target ${walker.id}`]]);
});

test('a figure can walk to the origin', () => {
  MovementSystem.resetEntityMotionAndTrans(walker, { x: 1, y: 0 });
  MovementSystem.setLookTarMove(walker, { x: 0, y: 0 });
  // Ten ticks cover the distance and the eleventh arrives. Coordinates of 0 must count as a real
  // target.
  tick(world, 12);
  expect(placeOf(walker)).toMatchObject({ x: 0, y: 0 });
});

// The list is in reverse order, so the origin comes first. The walker already stands there and
// heads for (2, 0) in the first tick.
test('a figure walks a path without stopping and reports only its end', () => {
  MovementSystem.setNavMovePoints(walker, [
    { x: 2, y: 2 },
    { x: 2, y: 0 },
    { x: 0, y: 0 },
  ]);
  tick(world);
  expect(placeOf(walker).x).toBeCloseTo(0.1);
  // These ticks include the turn: at x = 1.6 the squared distance to (2, 0) is 0.16, below 0.2, so
  // the walker cuts the corner towards (2, 2).
  for (let i = 0; i < 30; i++) {
    tick(world);
    expect(walker[EAFCompType.Motion]!.state).toBe(MOTION_STATE.MOVING);
  }
  tick(world, 60);
  expect(placeOf(walker)).toMatchObject({ x: 2, y: 2 });
  expect(ends).toEqual([`path ${walker.id}`]);
});

// The first walker refuses the order itself, while the second stores it but is skipped in each
// tick.
test('a figure that must stay or has no node does not move', () => {
  MovementSystem.setMotionState(walker, MOTION_STATE.STAY);
  const hidden = addWalker(world, 6);
  world.removeComp(hidden, NODE);
  for (const entity of [walker, hidden]) MovementSystem.setLookTarMove(entity, { x: 5, y: 0 });
  tick(world, 10);
  expect(placeOf(walker).x).toBe(0);
  expect(placeOf(hidden).x).toBe(0);
});

test('joystick movement is relative to the camera and stops at blocked cells', () => {
  port.checkCanMove = (x) => x < 1;
  walker[EAFCompType.Transform]!.camFocusRotation = 30;
  MovementSystem.setDirMove(walker, 90);
  // The direction is 90 - 30 + 180 = 240, and the rotation is its negative.
  expect(walker[EAFCompType.Transform]!.rotation).toBe(-240);
  expect(walker[EAFCompType.Motion]!.vx).toBeCloseTo(6 * Math.cos(Math.PI / 6));
  tick(world, 30);
  // Each step adds about 0.087 to x. The eleventh ends near 0.95 and the twelfth would pass 1, so
  // it is refused whole, yet the state stays moving.
  expect(placeOf(walker).x).toBeGreaterThan(0.9);
  expect(placeOf(walker).x).toBeLessThan(1);
  expect(walker[EAFCompType.Motion]!.state).toBe(MOTION_STATE.MOVING);

  MovementSystem.stopDirMove(walker);
  const { x, y } = placeOf(walker);
  tick(world, 5);
  expect(placeOf(walker)).toMatchObject({ x, y });
  expect(ends).toEqual([]);
});

test('the joystick leads out of a blocked cell whose corner a path has cut, but not into the next one', () => {
  port.checkCanMove = (x) => x > -5;
  const columnAfter = (degrees: number) => {
    MovementSystem.resetEntityMotionAndTrans(walker, { x: -5.1, y: 0.5 });
    MovementSystem.setDirMove(walker, degrees);
    tick(world, 60);
    return Math.floor(Math.abs(placeOf(walker).x));
  };
  // 90 leads towards negative x and stops at -5.9, before column 6. 270 leads out through -5 and
  // ends at 0.9, in column 0.
  expect([columnAfter(90), columnAfter(270)]).toEqual([5, 0]);
});

// A joystick flag left set would make the walker ignore the target while advancing and run past x
// = 1.
test('a figure that is repositioned during a joystick move stops at its next target', () => {
  port.checkCanMove = () => true;
  MovementSystem.setDirMove(walker, 90);
  tick(world, 5);
  MovementSystem.resetEntityMotionAndTrans(walker, { x: 0, y: 0 });
  MovementSystem.setNavMovePoints(walker, [{ x: 1, y: 0 }]);
  tick(world, 60);
  expect(placeOf(walker)).toMatchObject({ x: 1, y: 0 });
});

test('a figure leaves footprints at a distance from each other and from the goal', () => {
  const prints: number[] = [];
  port.playFootEffect = (entity) => prints.push(placeOf(entity).x);
  const foot: FootShow = { ...getBaseComp(EAFCompType.FootShowComp), modelRes: 'print.lh' };
  world.addComp(walker, foot);
  MovementSystem.setLookTarMove(walker, { x: 6, y: 0 });
  tick(world, 70);
  // Prints fall at about 0.1, 1.9 and 3.7. The next would be due at 5.5, but that is too close to
  // the goal at 6.
  expect(prints.length).toBe(3);
  expect(prints[0]).toBeCloseTo(0.1);
  expect(prints[1]! - prints[0]!).toBeGreaterThanOrEqual(Math.sqrt(3));
  expect(prints[2]).toBeLessThanOrEqual(6 - Math.SQRT2);
});
