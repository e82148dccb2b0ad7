/*
 * Checks how fighters choose skills and targets, and which fighters an area touches. The tests go
 * through SkillProcceser and CollisionUtil on a small fight that is built anew for each test,
 * because they change cooldowns, states and rotations. Expected targets are compared in order,
 * except for the random rule.
 */
import { beforeEach, expect, test } from 'vitest';
import { EAFCompType, type Entity, ROLE_STATE, RoleStateComp } from '#src/ecs/core';
import { CollisionUtil } from '../CollisionUtil';
import { SkillProcceser } from '../SkillProcceser';
import { getSkillItem } from '../skillData';
import { SkillRangeType, SkillTargetType, TargetLimit } from '../skillEnums';
import { fighterOf, TestFight } from '../testFighters';

const skill = (id: number, more = {}) => ({ id, name: `技能${id}`, skill_type: 1, ...more });

let fight: TestFight;
beforeEach(() => {
  // Skills 1 to 4 share a priority, so cool-down and cost have to decide between them. Skills 5
  // and 6 have a higher priority and would win if pet_skill and the cost of 90 did not rule them
  // out.
  fight = new TestFight({
    cfg_skillV2: [
      skill(1, { priority: 5, cd: 3, cost: [1, 10] }),
      skill(2, { priority: 5, cd: 4 }),
      skill(3, { priority: 5, cd: 4, cost: [1, 20] }),
      skill(4, { priority: 5, cd: 4, cost: [1, 30] }),
      skill(5, { priority: 9, pet_skill: 1 }),
      skill(6, { priority: 9, cost: [1, 90] }),
      skill(7, { skill_type: 0 }),
    ],
  });
});

test.each([
  { name: 'the skill with the longer cool-down', skills: [1, 2], chosen: 2 },
  { name: 'the skill with the higher cost', skills: [3, 4], chosen: 4 },
  { name: 'the first skill if only one has a cost', skills: [2, 4], chosen: 2 },
  { name: 'no skill that is for summons or costs too much', skills: [7, 5, 6], chosen: 7 },
])('a fighter chooses $name', ({ skills, chosen }) => {
  // A power of 50 pays for the costs of 10, 20 and 30 but not for 90.
  const fighter = fighterOf(fight.add({ now_power: 50 }, { skills }));
  expect(SkillProcceser.searchBestInitiSkill(fighter)?.id).toBe(chosen);
  // The search also stores its choice in the state, besides returning it.
  expect(fighter.skillState.nowSkillId).toBe(chosen);
});

test('a skill that is cooling down or found no target is not chosen', () => {
  const fighter = fighterOf(fight.add({}, { skills: [2, 7] }));
  // Skill 2 would win by its priority of 5, so getting skill 7 shows that the cool-down blocks it.
  fighter.skillState.initSkillItemMap.get(2)!.now_cd = 100;
  expect(SkillProcceser.searchBestInitiSkill(fighter)?.id).toBe(7);
  fighter.skillState.excludeSkillIds = [7];
  expect(SkillProcceser.searchBestInitiSkill(fighter)).toBeUndefined();
});

const { NearNEnemy, FarNEnemy, LowHpNEnemy, NearNFriend, FarNFriend, HighHpFriends, ClassPriority, SelfCamp } =
  SkillTargetType;

// The letters in `found` are the fighters below in result order, seen from `a` at x = 0. Asking
// for 3 of the 3 visible enemies gives zxy, the order in which they were added, because nothing is
// sorted then. Asking for 2 sorts by distance and gives xy. ClassPriority with [3, 2] passes over
// class 3, whose one fighter is hidden, and takes the weakest of class 2.
test.each([
  { type: NearNEnemy, params: [2], found: 'xy' },
  { type: NearNEnemy, params: [3], found: 'zxy' },
  { type: NearNEnemy, params: undefined, found: 'x' },
  { type: FarNEnemy, params: [1], found: 'z' },
  { type: LowHpNEnemy, params: [1], found: 'y' },
  { type: NearNFriend, params: [1], found: 'a' },
  { type: FarNFriend, params: [2], found: 'cb' },
  { type: HighHpFriends, params: [5], found: 'bc' },
  { type: ClassPriority, params: [3, 2], found: 'y' },
  { type: ClassPriority, params: [9], found: '' },
  { type: SelfCamp, params: undefined, found: 'abc' },
  { type: SkillTargetType.CallMonster_Owner, params: undefined, found: 'b' },
  { type: SkillTargetType.CallMonster_Friend, params: undefined, found: 'b' },
  { type: SkillTargetType.CallMonster_Enemy, params: undefined, found: '' },
  { type: SkillTargetType.None, params: undefined, found: '' },
])('target rule $type with $params finds "$found"', ({ type, params, found }) => {
  const add = (now_hp: number, camp: 1 | 2, x: number, classType: string) =>
    fight.add({ now_hp }, { camp, at: { x, y: 0 }, classType });
  // The order of these entries is the list order. Enemy z comes before x and y although it stands
  // farthest away, so sorted and unsorted results differ.
  const byName: Record<string, Entity> = {
    a: add(500, 1, 0, '1'),
    b: add(900, 1, 1, '1'),
    c: add(800, 1, 2, '1'),
    z: add(700, 2, 9, '2'),
    x: add(600, 2, 3, '2'),
    y: add(100, 2, 4, '2'),
    hidden: add(50, 2, 1, '3'),
  };
  // This enemy is the nearest and has the least HP, so it would turn up in several results if
  // cloaking did not exclude it.
  RoleStateComp.setEntityStateType(byName.hidden!, ROLE_STATE.CLOAKING);
  // Makes b a summon of a, which the three CallMonster rules look for.
  fighterOf(byName.b!).summonInfo(byName.a!.id, 1000);
  const item = { ...getSkillItem(2)!, target_type: type, target_param: params };
  const targets = SkillProcceser.searchSkillTargetV2(byName.a!, item, fight.fighters);
  const nameOf = (entity: Entity) => Object.keys(byName).find((name) => byName[name] === entity);
  expect(targets.map(nameOf).join('')).toBe(found);
});

test('random targets are different enemies', () => {
  const caster = fight.add();
  const enemies = Array.from({ length: 5 }, () => fight.add({}, { camp: 2 }));
  const item = { ...getSkillItem(2)!, target_type: SkillTargetType.RandNEnemy, target_param: [2] };
  const found = SkillProcceser.searchSkillTargetV2(caster, item, fight.fighters);
  // The choice itself is random, so the test checks just the number of different targets and that
  // they are enemies.
  expect(new Set(found).size).toBe(2);
  expect(enemies).toEqual(expect.arrayContaining(found));
});

test('an area skill hits only accepted targets, the nearest to its centre first', () => {
  const caster = fight.add();
  // The distances to the centre at 5 are 0, 2.4, 2.6 and 1. With a radius of 2, the collision
  // radius of a fighter brings 2.4 in but not 2.6, whose place in the destructuring is left empty.
  const [main, edge, , near] = [5, 7.4, 7.6, 4].map((x) => fight.add({}, { camp: 2, at: { x, y: 0 } }));
  const item = {
    ...getSkillItem(2)!,
    hurt_range_type: SkillRangeType.Circle,
    range_params: [2],
    hurt1_aims: TargetLimit.Enemy,
  };
  const search = (more = {}) => {
    const area = { ...item, ...more };
    return SkillProcceser.searchTarInSkillRangeV2(
      area,
      caster,
      main,
      fight.fighters,
      SkillProcceser.getSkillTarTypes(area),
    );
  };
  expect(search()).toEqual([main, near, edge]);
  expect(search({ target_num: 2 })).toEqual([main, near]);
  expect(search({ hurt1_aims: undefined })).toEqual([]);
  expect(search({ range_params: undefined })).toEqual([]);
  // At 90 degrees the strip runs along the x axis. It starts at the caster, who is therefore
  // inside and accepted by the limit All, but comes last as the farthest from `main`.
  caster[EAFCompType.Transform]!.rotation = 90;
  expect(search({ hurt_range_type: SkillRangeType.Rect, range_params: [4, 1], hurt1_aims: TargetLimit.All })).toEqual([
    near,
    caster,
  ]);
});

// The strip covers x from 0 to 5 and y from -1 to 1. The circle at (3, 1.4) is 0.4 away from it
// and the others are 1 away, so a radius of 0.9 misses and 1.01 touches.
test.each([
  { x: 3, y: 1.4, radius: 0.5, touches: true },
  { x: 6, y: 0, radius: 0.5, touches: false },
  { x: -1, y: 0, radius: 0.9, touches: false },
  { x: -1, y: 0, radius: 1.01, touches: true },
  { x: 6, y: 0.5, radius: 1.2, touches: true },
])('a strip of 5 × 2 touches a circle of radius $radius at ($x, $y): $touches', ({ touches, ...circle }) => {
  const strip = { start: { x: 0, y: 0 }, rotation: 90, length: 5, width: 2 };
  expect(CollisionUtil.checkRectCircleCollision(strip, circle)).toBe(touches);
  // Swapping x and y while turning the strip to 0 degrees gives the same picture mirrored, so the
  // answer must not change.
  const upright = { ...circle, x: circle.y, y: circle.x };
  expect(CollisionUtil.checkRectCircleCollision({ ...strip, rotation: 0 }, upright)).toBe(touches);
});
