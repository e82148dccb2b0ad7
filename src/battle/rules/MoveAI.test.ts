/*
 * Checks where fighters end up when they walk into reach, flash or jump, and how rows and grids of
 * standing points are laid out. For walking, `stand` puts fighters on the map, `approach` gives
 * one of them a target and a skill, and `goalOf` or `placeOf` then tells where it is heading or
 * standing. Distances run between centres, so two fighters of radius 0.5 touch at 1, and skill 1
 * with its distance of 2 strikes from 3. The bounds and the walkable ground are shared between
 * tests, so the setup has to reset both.
 */
import { beforeEach, expect, test } from 'vitest';
import { EAFCompType, type Entity, MOTION_STATE, MovementSystem, port } from '#src/ecs/core';
import { CollisionUtil } from './CollisionUtil';
import type { Point } from './facing';
import { MoveAI } from './MoveAI';
import { getSkillItem } from './skillData';
import { TestFight } from './testFighters';

let fight: TestFight;

beforeEach(() => {
  fight = new TestFight({
    cfg_skillV2: [
      { id: 1, skill_distance: 2 },
      { id: 2, skill_distance: 1, flash_to: [1] },
      { id: 3, flash_out: [3, 0] },
      { id: 4, flash_out: [3, 90] },
    ],
  });
  // The bounds are static on `MoveAI` and would outlive the test that sets them.
  MoveAI.resetPosRangeCircle();
  port.checkCanMove = () => true;
});

/** Collision radius 0.5. */
function stand(x: number, y: number, rotation = 0): Entity {
  const entity = fight.add();
  MovementSystem.resetEntityMotionAndTrans(entity, { x, y });
  entity[EAFCompType.Transform]!.rotation = rotation;
  return entity;
}

/**
 * Rounds to two decimals, so places can be compared exactly even after a computed move.
 */
const placeOf = (entity: Entity): Point => MoveAI.getRoundPos(entity[EAFCompType.Transform]!, 2);
/**
 * Hands out the live goal object. Some tests write to it to pretend that a target is walking
 * somewhere.
 */
const goalOf = (entity: Entity): Point => entity[EAFCompType.MotionCtrl]!.targetPos;
const apart = (a: Point, b: Point): number => Math.sqrt(CollisionUtil.getDisPow(a, b));

/**
 * Sets the target anew on each call, because `gotoSkillTarFighter` clears it once the fighter may
 * strike. Two equal ids in the result mean that the fighter is still walking, two zeros that it
 * attacks from where it is.
 */
function approach(entity: Entity, target: Entity, skillId = 1) {
  const ctrl = entity[EAFCompType.MotionCtrl]!;
  ctrl.targetEId = target.id;
  MoveAI.gotoSkillTarFighter(getSkillItem(skillId), entity, fight.fighters, fight.world);
  return { targetEId: ctrl.targetEId, lastTargetId: ctrl.lastTargetId };
}

test('a fighter walks to the nearest place from which it reaches its target', () => {
  const [entity, target] = [stand(0, 0), stand(10, 0)];
  expect(approach(entity, target)).toEqual({ targetEId: target.id, lastTargetId: target.id });
  // The reach of 2 plus both radii is 3, and 10 - 3 = 7.
  expect(goalOf(entity).x).toBeCloseTo(7, 1);
  expect(goalOf(entity).y).toBeCloseTo(0, 1);
});

test('fighters spread around a target, clear of each other and inside the fight area', () => {
  const target = stand(0, 0);
  const others = Array.from({ length: 9 }, (_, i) => stand(-10, i));
  MoveAI.posRangeCircle = { pos: { x: -1, y: 0 }, radius: 3 };
  for (const entity of others) approach(entity, target);
  // All nine start at x = -10, so a goal further right is a place newly found at the target. The
  // others got none and are left out.
  const goals = others.map(goalOf).filter(({ x }) => x > -10);
  expect(goals.length).toBeGreaterThan(5);
  for (const [i, goal] of goals.entries()) {
    expect(apart(goal, { x: -1, y: 0 })).toBeLessThanOrEqual(3.01);
    // Compares each pair once. The limit is slightly below the sum of the radii, 1, to allow for
    // rounding.
    for (const other of goals.slice(0, i)) expect(apart(goal, other)).toBeGreaterThanOrEqual(0.999);
  }
});

test('a fighter stops when its target has come into reach, but walks on while it passes another', () => {
  const [entity, target, other] = [stand(0, 0), stand(10, 0), stand(4, 4)];
  approach(entity, target);
  // Writes the position directly, so the walk begun by the first `approach` goes on. Without a
  // running walk the fighter would strike at once, even inside another.
  Object.assign(entity[EAFCompType.Transform]!, { x: 4, y: 0 });
  MovementSystem.resetEntityMotionAndTrans(target, { x: 6, y: 0 });
  // About 0.36 from the fighter, so the two overlap although the target, 2 away, is well within
  // the reach of 3.
  MovementSystem.resetEntityMotionAndTrans(other, { x: 4.2, y: 0.3 });
  expect(approach(entity, target)).toEqual({ targetEId: target.id, lastTargetId: target.id });
  expect(apart(goalOf(entity), placeOf(other))).toBeGreaterThanOrEqual(0.999);

  MovementSystem.resetEntityMotionAndTrans(other, { x: 4, y: 4 });
  expect(approach(entity, target)).toEqual({ targetEId: 0, lastTargetId: 0 });
  expect([goalOf(entity), entity[EAFCompType.MotionCtrl]!.isTarMove]).toEqual([{ x: 4, y: 0 }, false]);
});

test('a fighter who finds no room at its target strikes from the second row', () => {
  const target = stand(10, 0);
  // Sixteen fighters on the circle of radius 3 stand about 1.17 apart, too close for another to
  // fit between them. The eight at 1.6 block the places further in.
  for (let i = 0; i < 16; i++) {
    const angle = (i * Math.PI) / 8;
    stand(10 + 3 * Math.cos(angle), 3 * Math.sin(angle));
    if (i % 2) stand(10 + 1.6 * Math.cos(angle), 1.6 * Math.sin(angle));
  }
  const entity = stand(0, 0);
  approach(entity, target);
  // The second row lies one fighter's diameter further out: 3 + 1 = 4.
  expect(apart(goalOf(entity), placeOf(target))).toBeCloseTo(4, 1);
  // At 4 the target is still 1 out of reach. The search finds the fighter's own place again, which
  // counts as arrived, so it strikes instead of walking for ever.
  MovementSystem.resetEntityMotionAndTrans(entity, goalOf(entity));
  expect(approach(entity, target)).toEqual({ targetEId: 0, lastTargetId: 0 });
});

test('a fighter whose target has come closer does not stop inside another fighter', () => {
  const [entity, target] = [stand(0, 0), stand(10, 0)];
  stand(0.2, 0);
  // The target is still out of reach, but walks to a place that is within reach.
  goalOf(target).x = 2.5;
  approach(entity, target);
  // The fighter already stands 2.5 from the target's goal, but only 0.2 from its neighbour, so it
  // has to move aside and still end within 3 of that goal.
  expect(apart(goalOf(entity), { x: 0.2, y: 0 })).toBeGreaterThanOrEqual(0.999);
  expect(apart(goalOf(entity), goalOf(target))).toBeLessThanOrEqual(3.01);
});

test('a fighter keeps to walkable ground, and to the place that it has chosen', () => {
  // The blocker takes (7, 0), the place that the fighter would otherwise choose.
  const [entity, target, blocker] = [stand(0, 0), stand(10, 0), stand(7, 0)];
  port.checkCanMove = (_, y) => y > 0;
  approach(entity, target);
  // A copy, since `goalOf` returns the live object and the comparison below needs the old values.
  const goal = { ...goalOf(entity) };
  expect(goal.y).toBeGreaterThan(0);

  // Another place is nearer now.
  MovementSystem.resetEntityMotionAndTrans(blocker, { x: 20, y: 0 });
  port.checkCanMove = () => true;
  approach(entity, target);
  expect(goalOf(entity)).toEqual(goal);
  // The chosen place is more than 3 from the target's new goal, so it is given up.
  goalOf(target).x = 12;
  approach(entity, target);
  expect(goalOf(entity)).not.toEqual(goal);
});

test('a fighter without a free place at its distance moves in closer instead of leaving the walkable ground', () => {
  const [entity, target] = [stand(10, -8), stand(10, 0)];
  for (const y of [-2.5, 2.5]) stand(10, y);
  // In this strip, a place 3 from the target is at most about 0.81 from one of the two fighters at
  // y = -2.5 and 2.5, so none is free. The fighter goes on until it touches the target, at
  // distance 1.
  port.checkCanMove = (x) => Math.abs(x - 10) < 0.7;
  approach(entity, target);
  expect(Math.abs(goalOf(entity).x - 10)).toBeLessThan(0.7);
  expect(apart(goalOf(entity), goalOf(target))).toBeCloseTo(1);
});

// A staying fighter strikes from any distance, here 10. At x = 6.95 the gap is 10 - 6.95 - 3 =
// 0.05, within the slack of 0.1.
test.each<[string, (entity: Entity) => unknown]>([
  ['stays', (entity) => MovementSystem.setMotionState(entity, MOTION_STATE.STAY)],
  ['is near enough', (entity) => MovementSystem.resetEntityMotionAndTrans(entity, { x: 6.95, y: 0 })],
])('a fighter that %s attacks from where it stands', (_, prepare) => {
  const [entity, target] = [stand(0, 0), stand(10, 0)];
  prepare(entity);
  expect(approach(entity, target)).toEqual({ targetEId: 0, lastTargetId: 0 });
  expect(goalOf(entity)).toEqual(placeOf(entity));
});

test('a flash lands behind its target and faces it; on blocked ground it takes the other side', () => {
  const [entity, target] = [stand(0, 0), stand(10, 0, 270)];
  // The target faces the fighter.
  expect(approach(entity, target, 2)).toEqual({ targetEId: 0, lastTargetId: 0 });
  // Skill 2 has a distance of 1, which with both radii makes 2: x = 12 behind the target, or 8 in
  // front of it when the far side is blocked.
  expect(placeOf(entity)).toEqual({ x: 12, y: 0 });
  expect(goalOf(entity)).toMatchObject({ x: 12 });
  expect(entity[EAFCompType.Transform]!.rotation).toBeCloseTo(270, 0);

  MovementSystem.resetEntityMotionAndTrans(entity, { x: 0, y: 0 });
  port.checkCanMove = (x) => x < 10;
  approach(entity, target, 2);
  expect(placeOf(entity)).toEqual({ x: 8, y: 0 });
});

test('an attack position at an angle avoids fighters who stand there', () => {
  // The blocker stands 2 from the target, on the very circle where the attack position must lie.
  const [entity, target, blocker] = [stand(-5, 0), stand(0, 0), stand(2, 0)];
  const place = MoveAI.getAttackPosition(0, 1, entity, target, fight.fighters)!;
  expect(apart(place, { x: 0, y: 0 })).toBeCloseTo(2);
  expect(apart(place, placeOf(blocker))).toBeGreaterThan(0.95);
  expect(MoveAI.getAttackPosition(3.2, 1, entity, target, fight.fighters)).toBeUndefined();
});

// A `flash_out` distance of 3 moves this fighter of radius 0.5 by 3.5. In the last row it must not
// move at all.
test.each([
  { name: 'behind itself', id: 3, rotation: 0, place: { x: 0, y: -3.5 } },
  { name: 'to its side', id: 4, rotation: 90, place: { x: 0, y: -3.5 } },
  { name: 'nowhere at angle 0', id: 4, rotation: 180, place: { x: 0, y: 0 } },
])('a flash away leads $name', ({ id, rotation, place }) => {
  const entity = stand(0, 0, rotation);
  MoveAI.flashOut(entity, fight.fighters, getSkillItem(id)!);
  const { x, y } = placeOf(entity);
  expect(x).toBeCloseTo(place.x, 1);
  expect(y).toBeCloseTo(place.y, 1);
});

test('a flash lands on free ground beside a taken place, and never leaves the walkable ground', () => {
  const [entity, target, blocker] = [stand(0, 0), stand(10, 0, 270), stand(12, 0.1)];
  port.checkCanMove = (x, y) => y > -0.7 && x < 12.5;
  approach(entity, target, 2);
  expect(port.checkCanMove(placeOf(entity).x, placeOf(entity).y, 0)).toBe(true);
  expect(apart(placeOf(entity), placeOf(blocker))).toBeGreaterThan(0.9);
  // Precision 0 accepts a difference below 0.5, which leaves the flash room to evade the blocker.
  expect(apart(placeOf(entity), placeOf(target))).toBeCloseTo(2, 0);

  MovementSystem.resetEntityMotionAndTrans(entity, { x: 10, y: 0 });
  MoveAI.flashOut(entity, fight.fighters, getSkillItem(3)!);
  const { x, y } = placeOf(entity);
  expect(port.checkCanMove(x, y, 0)).toBe(true);
  expect(apart({ x, y }, { x: 10, y: 0 })).toBeGreaterThan(3.4);
});

test('a jump ends at once for a figure that cannot play it', () => {
  const entity = stand(0, 0);
  let place: Point | undefined;
  MoveAI.jumpToV2(entity, { x: 3, y: 4 }, () => {
    place = placeOf(entity);
  });
  // `place` is set only in the callback, so this also proves that the callback ran before
  // `jumpToV2` returned.
  expect(place).toEqual({ x: 3, y: 4 });
});

test('both teams stand in two rows that face each other along the longer axis', () => {
  const points = () => MoveAI.getStandPointsByMapIdAndPId(7, { x: 10, y: 2 }, { x: 0, y: 0 }, 1.5);
  // Points are taken from the end of a row, so reversing it gives the order of use: the middle
  // first, then alternating sides outwards.
  const taken = (row: Point[]) => row.reverse().map(({ x, y }) => [x, y]);
  const lateral = [0, 1.5, -1.5, 3, -3];
  expect(taken(points()[1].front)).toEqual(lateral.map((y) => [0.75, y]));
  expect(taken(points()[1].back)).toEqual(lateral.map((y) => [-0.75, y]));
  expect(taken(points()[2].front)).toEqual(lateral.map((y) => [9.25, 2 + y]));
  expect(taken(points()[2].back)).toEqual(lateral.map((y) => [10.75, 2 + y]));
});

test('a row of five is no wider than the view, and a row of three keeps its distances', () => {
  const widthOf = (count: number): number => {
    const rows = MoveAI.createStandPointsV2({ x: 0, y: 20 }, { x: 0, y: 0 }, { x: 0, y: 1 }, 2)[1];
    MoveAI.centreRows(rows, Array(count).fill(false), 6);
    const taken = rows.back.slice(-count).map(({ x }) => x);
    expect((Math.max(...taken) + Math.min(...taken)) / 2).toBeCloseTo(0);
    return Math.max(...taken) - Math.min(...taken);
  };
  // Three fighters at a step of 2 span 4 and four span 6. Five would span 8, so they are squeezed
  // into the view width of 6.
  expect([3, 4, 5].map(widthOf)).toEqual([4, 6, 6]);
});

test.each([
  { step: 2, columns: [2, 0, -2] },
  { step: -2, columns: [-1, 1, 3] },
])('a grid with steps of $step lists its points row by row', ({ step, columns }) => {
  const points = MoveAI.createGrid({ x: 0, y: 0 }, 3, 3, step, 2).reverse();
  // Adding 0 turns -0 into 0, which `toEqual` treats as different numbers.
  expect(points.map(({ x }) => x + 0)).toEqual([...columns, ...columns, ...columns]);
  expect(points.map(({ y }) => y + 0)).toEqual([-2, -2, -2, 0, 0, 0, 2, 2, 2]);
});
