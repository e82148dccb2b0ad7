/*
 * Checks what a skill does to HP, power, cool-downs, buffs and animations by calling
 * SkillProcceser on small fights built from two config tables. Before each test a fresh TestFight
 * is made and the random source gets fixed answers, so both the damage and the number of draws can
 * be compared exactly. Direct hits go through the helper `use`; the tests of timing and power fill
 * in the skill state by hand before they call releaseSkill. The expected numbers rest on default
 * fighters with 100 attack and 1000 HP.
 */
import { beforeEach, expect, type MockInstance, test, vi } from 'vitest';
import { EAFCompType, type Entity } from '#src/ecs/core';
import type { FighterData } from '../FighterConfig';
import { MathUtil } from '../MathUtil';
import { RoleAttrMap } from '../RoleAttrMap';
import type { SkillItem } from '../SkillItem';
import { SkillProcceser } from '../SkillProcceser';
import { getSkillItem } from '../skillData';
import { StateConditionKind, TargetLimit } from '../skillEnums';
import { fighterOf, hpOf, shownOn, TestFight } from '../testFighters';

const { Enemy, Friend, All } = TargetLimit;
/**
 * A bonus of 10,000 stands for the whole attack, so this blow costs 100 HP at the default attack
 * of 100.
 */
const blow = { hurt1_aims: Enemy, hurt1_damage_attack_bonus: 10_000 };

let fight: TestFight;
let draws: MockInstance<typeof MathUtil.seededRandomInt>;

beforeEach(() => {
  fight = new TestFight({
    cfg_skillV2: [
      { id: 1, name: '重击', skill_type: 1, hurt_range_type: 4, cd: 3, gcd: 2, ...blow, kill_eff: 'fx_dead' },
      { id: 2, skill_type: 1, hurt_range_type: 4, gcd: 2, harm_count: [3000, 0], harm_time: [0, 400], ...blow },
      { id: 3, skill_type: 1, skill_hurt_type: [12], hurt1_aims: Friend, hurt1_damage_attack_bonus: 20_000 },
      { id: 57, skill_type: 1, skill_hurt_type: [12], hurt1_aims: Friend, hurt1_damage_attack_bonus: 5700 },
      { id: 4, skill_type: 0, hurt_range_type: 4, cost: [1, 30], gain: [1, 10], ...blow },
    ],
    cfg_stateV2: [{ id: 8, function_type: 2, duration: 5, state_name: '虚弱', overlay_type: 1 }],
  });
  // Spying on a method that is already spied on can hand back the same mock, so the reset below is
  // needed to drop the calls counted by the previous test.
  draws = vi.spyOn(MathUtil, 'seededRandomInt');
  draws.mockReset();
  // Force a plain hit with no special outcome.
  draws.mockImplementation((_min, max) => (max === 12_000 ? 10_000 : 5000));
});

/**
 * Targets are passed as ids because onHitCalculate looks them up in the world again, so they must
 * have been added to the current fight.
 */
const use = (caster: Entity, skill: SkillItem, ...targets: Entity[]) =>
  SkillProcceser.onHitCalculate(
    caster,
    skill,
    targets.map(({ id }) => id),
    fight.world,
    fight.fighters,
  );

/**
 * The fixed draw of 5000 succeeds against a rate of 5000 and fails against 4999, so a rate of
 * 10,000 succeeds here and a rate of 0 does not.
 */
const certain = 10_000;

// The column `count` pins the number of random draws, since one draw more or less would shift all
// later results of a seeded fight. Rates are parts of 10,000: a parry that takes off 4000 leaves
// 60 of 100, and luck with a crit gives 120 * 1.3 = 156. Defence of 400 against an attack of 100
// still lets 10 through.
test.each<{ name: string; a?: FighterData; d?: FighterData; hurt: number; letter?: string; count: number }>([
  { name: 'a plain hit', hurt: 100, count: 7 },
  { name: 'a miss', a: { absolute_hit: -9 }, hurt: 0, letter: 'S', count: 2 },
  { name: 'defence', d: { defendse: 40 }, hurt: 60, count: 7 },
  { name: 'too much defence', d: { defendse: 400 }, hurt: 10, count: 7 },
  { name: 'defence broken in half', a: { defy_defense_rate: 5000 }, d: { defendse: 40 }, hurt: 80, count: 7 },
  { name: 'penetration', a: { penetrate: certain }, d: { defendse: 99 }, hurt: 200, letter: 'C', count: 6 },
  { name: 'a parry', d: { ward_rate: certain, ward_reduce_rate: 4000 }, hurt: 60, letter: 'G', count: 7 },
  { name: 'luck', a: { luck_rate: certain }, hurt: 120, letter: 'X', count: 6 },
  { name: 'luck and a crit', a: { luck_rate: certain, violent: certain }, hurt: 156, letter: 'B', count: 6 },
  { name: 'a deadly blow', a: { deadly: certain, deadly_add_rate: 5000 }, hurt: 150, letter: 'Z', count: 7 },
  { name: 'true damage', a: { real_hurt: 30 }, d: { real_defense: 10 }, hurt: 120, count: 7 },
  { name: 'a target that loses at most 1 HP per hit', d: { accept_hurt_max: 1 }, hurt: 1, count: 7 },
])('$name', ({ a, d, hurt, letter, count }) => {
  const [caster, target] = [fight.add(a), fight.add(d, { camp: 2 })];
  use(caster, getSkillItem(1)!, target);
  expect(draws).toHaveBeenCalledTimes(count);
  expect(hpOf(target)).toBe(1000 - hurt);
  // A miss is compared with a plain 0, because negating 0 gives -0 and the matcher tells the two
  // apart.
  expect(shownOn(target)).toMatchObject([{ hurt: hurt ? -hurt : 0, hurtEffectType: letter }]);
});

// With 100 points of attack speed the times shrink to three quarters: the common cool-down goes
// from 2000 to 1500 ms and the second share from 400 to 300 ms. A harm_count of 3000 becomes a
// scale of 0.3, and 0 becomes the full scale of 1.
test('a skill deals its damage in delayed shares, the newest first, timed by the attack speed', () => {
  const [caster, target] = [fight.add({ att_speed: 100 }, { skills: [2] }), fight.add({}, { camp: 2 })];
  const { skillState } = fighterOf(caster);
  Object.assign(skillState, { nowSkillId: 2, targetEId: target.id, targetIds: [target.id] });
  SkillProcceser.releaseSkill(skillState, fighterOf(caster), caster, fight.fighters, fight.world);
  expect(skillState).toMatchObject({ now_gcd: 1500, nowSkillId: 0, targetEId: 0 });
  expect(skillState.delayHitSkillInfos).toMatchObject([
    { nowDelay: 0, hurtScale: 0.3, tarIds: [target.id] },
    { nowDelay: 300, hurtScale: 1 },
  ]);
  // After 300 ms the delays are -300 and 0, and a delay of exactly 0 is already due. The list is
  // scanned from its end, hence the order 1, 0.3.
  SkillProcceser.subSkillHitDelay(caster, 300);
  expect(SkillProcceser.getCanHitSkillInfos(caster).map(({ hurtScale }) => hurtScale)).toEqual([1, 0.3]);
  expect(skillState.delayHitSkillInfos).toEqual([]);
});

// At 1 point the cool-down is 1995 ms. If every release waited for a whole number of 100 ms steps
// from scratch, that would be 20 steps, as with 2000 ms, and give 300 releases. The expected 301
// needs the unused 5 ms to carry over to the next release.
test('each point of attack speed counts, though fights go in steps', () => {
  const releasesOf = (att_speed: number): number => {
    const [caster, target] = [fight.add({ att_speed }, { skills: [1] }), fight.add({}, { camp: 2 })];
    const { skillState } = fighterOf(caster);
    let count = 0;
    // 6000 steps of 100 ms make the ten minutes. From 400 points on the cool-down is used up, so
    // the count stops at one release per step.
    for (let step = 0; step < 6000; step++) {
      SkillProcceser.coolSkillCd(caster, 100, fight.fighters);
      if (skillState.now_gcd > 0) continue;
      Object.assign(skillState, { nowSkillId: 1, targetIds: [target.id] });
      SkillProcceser.releaseSkill(skillState, fighterOf(caster), caster, fight.fighters, fight.world, true);
      count++;
    }
    return count;
  };
  // Ten minutes with a common cool-down of 2 s, less 5 ms for each point.
  expect([0, 1, 10, 100, 400, 500].map(releasesOf)).toEqual([300, 301, 308, 400, 6000, 6000]);
});

test('releasing a skill changes power and starts its cool-down, and a replay queues no hits', () => {
  const values = { power: 100, now_power: 50, sec_add_power: 20 };
  const [caster, target] = [fight.add(values, { skills: [4, 1] }), fight.add({}, { camp: 2 })];
  const { skillState, baseData } = fighterOf(caster);
  const release = (nowSkillId: number) => {
    Object.assign(skillState, { nowSkillId, targetIds: [target.id] });
    SkillProcceser.releaseSkill(skillState, fighterOf(caster), caster, fight.fighters, fight.world, true);
  };
  // Skill 4 costs 30 power and gives back 10, so 50 becomes 30.
  release(4);
  expect(baseData.now_power).toBe(30);
  release(1);
  expect(skillState.delayHitSkillInfos).toEqual([]);
  expect(skillState.initSkillItemMap.get(1)!.now_cd).toBe(3000);
  // One step of 100 ms takes 100 off both cool-downs and adds a tenth of the 20 power gained per
  // second, which makes 32.
  SkillProcceser.coolSkillCd(caster, 100, fight.fighters);
  expect([skillState.now_gcd, skillState.initSkillItemMap.get(1)!.now_cd]).toEqual([1900, 2900]);
  expect(baseData.now_power).toBe(32);
});

// Life steal counts the whole blow, not the HP that the victim had left: half of 100 is 50,
// although the victim had only 90.
test('an attacker with life steal heals itself, and sets the death effect of its victim', () => {
  const caster = fight.add({ now_hp: 500, vampire_rate: 5000 });
  const [target, gone] = [fight.add({ now_hp: 90 }, { camp: 2 }), fight.add({ now_hp: 0 }, { camp: 2 })];
  // The flag is what makes a strike skip this target; HP of 0 alone would not.
  fighterOf(gone).isDead = true;
  use(caster, getSkillItem(1)!, gone, target);
  expect(hpOf(caster)).toBe(550);
  expect(fighterOf(target)).toMatchObject({ isDead: true, deadEffect: 'fx_dead' });
  expect(fighterOf(gone).deadEffect).toBeUndefined();
});

// In floating point 0.57 * 100 is slightly less than 57, so scaling by a fraction and then
// rounding down would heal only 56.
test('healing loses nothing to rounding', () => {
  const friend = fight.add({ now_hp: 100 });
  use(fight.add({ attack: 100 }), getSkillItem(57)!, friend);
  expect(hpOf(friend)).toBe(157);
});

// The two bonuses multiply: 200 * 1.1 * 1.5 = 330, added to 100 HP. The enemy keeps its 100 HP
// because the skill's only damage group is limited to friends.
test('healing draws no random number and works on friends only', () => {
  const [healer, friend, enemy] = [
    fight.add({ cure_markup_rate: 1000 }),
    fight.add({ now_hp: 100, rec_cure_rate: 5000 }),
    fight.add({ now_hp: 100 }, { camp: 2 }),
  ];
  use(healer, getSkillItem(3)!, friend, enemy);
  expect([friend, enemy].map(hpOf)).toEqual([430, 100]);
  expect(draws).not.toHaveBeenCalled();
});

// For the enemy, group 1 gives 200 attack * (10,000 + 2 * 500) / 10,000 = 220 and group 2 gives 2
// * 10 = 20, then group 3 excludes it. The friend is excluded by group 1 already, so the later
// groups that would admit it add nothing.
test('the damage groups of a skill add up until one excludes the target, and temporary attributes are rolled back', () => {
  const [caster, friend, enemy] = [fight.add({ lvl: 1 }), fight.add(), fight.add({}, { camp: 2 })];
  const skill: SkillItem = {
    ...getSkillItem(1, 2)!,
    hurt1_damage_level: 500,
    hurt2_aims: All,
    hurt2_true: '#skill_lv#*10',
    hurt3_aims: Friend,
    hurt3_true: 999,
    tmp_att: [[RoleAttrMap.attack, 100]],
  };
  use(caster, skill, friend, enemy);
  expect([friend, enemy].map(hpOf)).toEqual([1000, 1000 - 220 - 20]);
  // The 100 extra attack must be gone again after both strikes, the one that stopped early on the
  // friend included.
  expect(fighterOf(caster).baseData.attack).toBe(100);
});

// The buff's own rate is drawn only after the conditions hold, so a failed formula costs no draw,
// while a failed chance followed by a matching skill costs two. With several conditions the last
// result replaces the earlier ones.
test.each([
  { name: 'no condition', slot: {}, count: 1, added: true },
  { name: 'a formula', slot: { state1_condition: [1], state1_condition_parameter: [['#A@hp#>2000']] }, added: false },
  {
    name: 'a chance and a buff: the last one decides',
    slot: {
      state1_condition: [StateConditionKind.Chance, StateConditionKind.HasBuff],
      state1_condition_parameter: [[certain], ['D', 77]],
    },
    count: 1,
    added: false,
  },
  {
    name: 'no chance, but a skill: the last one decides',
    slot: {
      state1_condition: [StateConditionKind.Chance, StateConditionKind.HasSkill],
      state1_condition_parameter: [[0], ['A', 4]],
    },
    count: 2,
    added: true,
  },
  {
    name: 'a skill of the caster',
    slot: { state1_condition: [StateConditionKind.HasSkill], state1_condition_parameter: [['A', 4]] },
    count: 1,
    added: true,
  },
  { name: 'another side', slot: { state1_aims: Friend }, added: false },
  { name: 'no limit at all', slot: { state1_aims: undefined }, added: false },
  { name: 'no such buff', slot: { state1_id: 9 }, added: false },
])('a skill adds its buff only if its conditions hold: $name', ({ slot, count = 0, added }) => {
  const [caster, target] = [fight.add({}, { skills: [4] }), fight.add({}, { camp: 2 })];
  // The slot is spread last, so that an explicit undefined in it removes the default side limit.
  const skill = { ...getSkillItem(1, 3)!, state1_id: 8, state1_aims: Enemy, state1_rate: 5000, state1_add: 7, ...slot };
  const specs = SkillProcceser.judAndCaculBuff(skill, caster, target);
  expect(specs).toEqual(added ? [{ id: 8, skillId: 1, skillLv: 3, tempAttArr: undefined, addValue: 7 }] : []);
  expect(draws).toHaveBeenCalledTimes(count);
});

// The third release is back at the first animation, because the skill has two. At 100 points of
// attack speed the animation plays twice as fast.
test('the animations of a skill play in turn, at the attack speed', () => {
  const caster = fight.add({}, { skills: [1] });
  const playing = { hasAnim: () => true, getAnimDuration: () => 1000 };
  Object.assign(caster.node!, playing);
  const skill = { ...getSkillItem(1)!, skillEf: [{ animName: 'attack' }, { animName: 'skill' }], actLen: 2 };
  const anim = caster[EAFCompType.Animation]!;
  const names = [0, 100, 0].map((speed) => {
    SkillProcceser.releaseSkillEf(caster, speed, [], skill, fight.world);
    return `${anim.animName} ${anim.animSpeed}`;
  });
  expect(names).toEqual(['attack 1', 'skill 2', 'attack 1']);
});
