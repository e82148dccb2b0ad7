/*
 * Runs sprints and jumps tick by tick and checks where they end, after how many ticks, and whether
 * the end callback runs. `begin` starts a move on the fighter's own component, and its callback
 * counts in `ended`. The expected numbers fit ticks of 1/60 second.
 */
import { beforeEach, expect, test } from 'vitest';
import { AnimComp } from './AnimComp';
import { EAFCompType } from './Component';
import type { ECSWorld } from './ECSWorld';
import type { Entity } from './Entity';
import { MovementSystem } from './MovementSystem';
import { RoleStateComp } from './RoleStateComp';
import { SpecialMotionComp } from './SpecialMotionComp';
import { addWalker, createTestWorld, placeOf, tick } from './testWorld';

let world: ECSWorld;
let fighter: Entity;
let ended: number;

beforeEach(() => {
  world = createTestWorld();
  fighter = addWalker(world, 6, new AnimComp('idle'), new SpecialMotionComp());
  ended = 0;
});

/**
 * `active` and `endCb` are assigned last and win over `move`. Fields that `move` leaves out keep
 * their values.
 */
function begin(move: Partial<SpecialMotionComp>): void {
  Object.assign(fighter[EAFCompType.SpecialMotion]!, move, { active: true, endCb: () => ended++ });
}

/** Ticks until the end callback has run, and returns the number of ticks. */
function ticksToEnd(): number {
  // The limit turns a move that never ends into a failed expectation instead of an endless loop.
  for (let count = 1; count < 500; count++) {
    tick(world);
    if (ended) return count;
  }
  return Number.POSITIVE_INFINITY;
}

// A move ends on the tick after its arrival: 5 units at speed 25 take 12 ticks, and the 13th ends
// the sprint. The long jump takes off at only 0.5 units per second and never reaches its apex, so
// 'down' is not requested. Moves that start on their target request no animation.
test.each([
  { name: 'a sprint', move: { sprintSpeed: 25, tarPos: { x: 5, y: 0 } }, ticks: 13, last: 'sprint' },
  { name: 'a jump', move: { isJump: true, tarPos: { x: 5, y: 0, h: 1 } }, ticks: 33, last: 'down' },
  { name: 'a long jump', move: { isJump: true, tarPos: { x: 20, y: 0, h: 1 } }, ticks: 121, last: 'jump' },
  { name: 'a jump on the spot', move: { isJump: true, tarPos: { x: 0, y: 0, h: 3 } }, ticks: 3, last: 'down' },
  { name: 'a sprint to where it stands', move: { tarPos: { x: 0, y: 0 } }, ticks: 1, last: '' },
  { name: 'a jump to where it stands', move: { isJump: true, tarPos: { x: 0, y: 0, h: 1 } }, ticks: 1, last: '' },
])('$name ends once, on tick $ticks', ({ move, ticks, last }) => {
  begin(move);
  expect(ticksToEnd()).toBe(ticks);
  tick(world, 20);
  expect(ended).toBe(1);
  expect(placeOf(fighter)).toEqual({
    height: 1,
    ...('h' in move.tarPos && { height: move.tarPos.h }),
    x: move.tarPos.x,
    y: 0,
  });
  expect(fighter[EAFCompType.Animation]!.animName).toBe(last);
  expect(fighter[EAFCompType.Transform]!.isJump).toBe(false);
});

test.each([
  ['is placed for a new fight', () => MovementSystem.resetEntityMotionAndTrans(fighter, { x: 2, y: 0 }), 2],
  ['dies', () => RoleStateComp.setFighterShowDead(fighter), 1.5],
])('a fighter who %s in mid-air stays there, and its jump never ends', (_, interrupt, x) => {
  begin({ isJump: true, tarPos: { x: 5, y: 0, h: 1 } });
  // Nine ticks at the default speed of 10 cover 1.5 units, which is where the dead fighter stays.
  tick(world, 9);
  interrupt();
  tick(world, 60);
  expect([placeOf(fighter).x, fighter[EAFCompType.Transform]!.isJump, ended]).toEqual([expect.closeTo(x), false, 0]);
});

test('a jump rises to its apex and comes down', () => {
  begin({ isJump: true, tarPos: { x: 5, y: 0, h: 1 } });
  // The apex is 1 + 2 = 3. At a starting speed of 7.625, 16 ticks climb about 1.93 units and the
  // 17th would reach 2.05, so the height is cut to exactly 3.
  tick(world, 16);
  expect(placeOf(fighter).height).toBeLessThan(3);
  tick(world);
  expect(placeOf(fighter).height).toBe(3);
  tick(world, 14);
  expect(placeOf(fighter).height).toBeGreaterThan(1);
  tick(world);
  expect(placeOf(fighter).height).toBe(1);
});

test('a move started by the end of another one runs', () => {
  begin({ tarPos: { x: 1, y: 0 } });
  // The callback calls `begin`, which installs the counting callback again. Only the second move
  // is counted, hence 1.
  fighter[EAFCompType.SpecialMotion]!.endCb = () => begin({ tarPos: { x: 2, y: 0 } });
  tick(world, 60);
  expect(placeOf(fighter).x).toBe(2);
  expect(ended).toBe(1);
});
