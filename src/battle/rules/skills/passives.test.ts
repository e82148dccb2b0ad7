/*
 * Checks which passive skills an event triggers, in what order, and what happens when they are
 * released. Some tests call onTriggerPassive alone and look at the chosen skills and the number of
 * random draws. Others change HP through FighterUtil or land a hit, so that passives are triggered
 * and released as in a fight. The random source is fixed and a new fight is built before each
 * test, because cool-downs stay on a fighter's skills.
 */
import { beforeEach, expect, type MockInstance, test, vi } from 'vitest';
import { FighterUtil } from '../FighterUtil';
import { MathUtil } from '../MathUtil';
import { SkillProcceser } from '../SkillProcceser';
import { getSkillItem } from '../skillData';
import { PassiveTriggerType as On, SkillTargetType, TargetLimit } from '../skillEnums';
import { fighterOf, hpOf, TestFight } from '../testFighters';

/**
 * By default such a passive heals its owner by 10 HP, succeeds in its draw and then cools down for
 * 5 s. The fields in `more` come last, so an undefined there removes a default.
 */
const passive = (id: number, trigger: On, more = {}) => ({
  id,
  name: `被动${id}`,
  skill_type: 2,
  trigger_type: [[1, trigger]] as const,
  trigger_pro: 10_000,
  cd: 5,
  hurt1_aims: TargetLimit.All,
  hurt1_true: 10,
  skill_hurt_type: [12],
  target_type: SkillTargetType.Self,
  ...more,
});

let fight: TestFight;
let draws: MockInstance<typeof MathUtil.seededRandomInt>;

beforeEach(() => {
  fight = new TestFight({
    cfg_skillV2: [
      passive(1, On.Hit, { priority: 1 }),
      passive(2, On.Hit, { priority: 2, cd: 9 }),
      passive(3, On.Hit, { priority: 2, cd: 4 }),
      passive(4, On.Hit, { trigger_pro: undefined }),
      passive(5, On.Hit, { pet_skill: 1 }),
      passive(6, On.HpLow, { trigger_param: [3000], hurt1_true: 500 }),
      passive(7, On.HpHight, { trigger_param: [3000] }),
      passive(8, On.HitAndHasBuff, { trigger_param: [77] }),
      passive(9, On.EnterFightXSecond, { trigger_param: [5] }),
      passive(10, On.NearDeath, { hurt1_true: 300 }),
      passive(11, On.HpLow, { target_type: undefined, trigger_param: [9000] }),
      passive(12, On.onCured, { cd: 0 }),
      passive(13, On.BeHit, {
        skill_hurt_type: [10],
        target_type: undefined,
        hurt1_damage_attack_bonus: 10_000,
        kill_eff: 'fx_dead',
      }),
      passive(14, On.PartnerDead, { target_type: SkillTargetType.LowHpNFriend }),
      passive(15, On.Kill, { target_type: SkillTargetType.AllEnemy, skill_hurt_type: [10] }),
      { id: 20, skill_type: 1, hurt1_aims: TargetLimit.Enemy, hurt1_damage_attack_bonus: 10_000 },
    ],
  });
  draws = vi.spyOn(MathUtil, 'seededRandomInt');
  // The counts of draws below need a mock that starts from zero in each test.
  draws.mockReset();
  draws.mockImplementation((_min, max) => (max === 12_000 ? 10_000 : 5000));
});

// Skills 3 and 2 share the higher priority and the shorter cool-down goes first; 1 follows. Skill
// 4 has no chance set, 5 is meant for pets and 6 waits for another event, so these three draw
// nothing.
test('passive skills trigger in the order of priority and cool-down, and only candidates draw a random number', () => {
  const { skillState } = fighterOf(fight.add({}, { passives: [1, 2, 3, 4, 5, 6] }));
  const idsOf = () => SkillProcceser.onTriggerPassive(skillState, On.Hit).map(({ id }) => id);
  expect(idsOf()).toEqual([3, 2, 1]);
  expect(draws).toHaveBeenCalledTimes(3);
  // Skill 3 is now cooling and draws nothing, while skill 2 draws 5000 against 4999 and fails. Two
  // draws on top of three make five.
  skillState.passiveSkillItemMap.get(3)!.now_cd = 100;
  skillState.passiveSkillItemMap.get(2)!.trigger_pro = 4999;
  expect(idsOf()).toEqual([1]);
  expect(draws).toHaveBeenCalledTimes(5);
});

// A value equal to the threshold counts as high HP, not as low. The fight time comes in
// milliseconds and its threshold in seconds, so 5 means 5000. Without any value a numeric
// threshold passes, but the check for a buff fails on an empty list.
test.each([
  { id: 6, trigger: On.HpLow, params: [2999], triggers: true },
  { id: 6, trigger: On.HpLow, params: [3000], triggers: false },
  { id: 7, trigger: On.HpHight, params: [3000], triggers: true },
  { id: 7, trigger: On.HpHight, params: [2999], triggers: false },
  { id: 8, trigger: On.HitAndHasBuff, params: [5, 77], triggers: true },
  { id: 8, trigger: On.HitAndHasBuff, params: [], triggers: false },
  { id: 9, trigger: On.EnterFightXSecond, params: [4900], triggers: false },
  { id: 9, trigger: On.EnterFightXSecond, params: [5000], triggers: true },
  { id: 9, trigger: On.EnterFightXSecond, params: undefined, triggers: true },
])('passive skill $id checks its threshold against $params', ({ id, trigger, params, triggers }) => {
  const { skillState } = fighterOf(fight.add({}, { passives: [id] }));
  expect(SkillProcceser.onTriggerPassive(skillState, trigger, params)).toHaveLength(triggers ? 1 : 0);
  // The random draw happens before the threshold check.
  expect(draws).toHaveBeenCalledTimes(1);
});

// The loss leaves 290 of 1000 HP, a share of 2900 and so below 3000, and skill 6 heals 500, which
// makes 790. Skill 11 has no target type and is handed nobody, yet it starts its 5 s too.
test('low HP trigger a healing passive, and a passive without targets only starts its cool-down', () => {
  const entity = fight.add({}, { passives: [6, 11] });
  FighterUtil.setHurt(-710, 0, entity, fight.fighters);
  expect(hpOf(entity)).toBe(790);
  const { passiveSkillItemMap: passives } = fighterOf(entity).skillState;
  expect([...passives.values()].map(({ now_cd }) => now_cd)).toEqual([5000, 5000]);
});

// The owner is left with 1 HP and then healed by 300. The second blow finds the passive cooling,
// so it kills.
test('a passive skill may keep its owner alive', () => {
  const entity = fight.add({}, { passives: [10] });
  expect(FighterUtil.setHurt(-5000, 0, entity, fight.fighters)).toBe(false);
  expect(hpOf(entity)).toBe(301);
  expect(FighterUtil.setHurt(-5000, 0, entity, fight.fighters)).toBe(true);
});

// The passive has no target type and therefore strikes whoever hit its owner. Its 100 damage kills
// the attacker with 50 HP, but the attacker's own blow still counts and leaves the defender at
// 900.
test('a passive skill can strike back when its owner is hit, and kill the attacker', () => {
  const [attacker, defender] = [fight.add({ now_hp: 50 }), fight.add({}, { camp: 2, passives: [13] })];
  SkillProcceser.onHitCalculate(attacker, getSkillItem(20)!, [defender.id], fight.world, fight.fighters);
  expect(fighterOf(attacker)).toMatchObject({ isDead: true, deadEffect: 'fx_dead' });
  expect(hpOf(defender)).toBe(900);
});

// The killer's passive strikes all its enemies and the partner's passive heals a friend with low
// HP, so both could reach the dying fighter. Neither may bring it back above 0 HP or make it die
// again.
test('a fighter dies once, whatever passive skills its death triggers', () => {
  const [dying, killer] = [fight.add(), fight.add({}, { camp: 2, passives: [15] })];
  fight.add({}, { passives: [14] });
  // The spy only counts calls; the real onDead still runs.
  const onDead = vi.spyOn(fighterOf(dying), 'onDead');
  expect(FighterUtil.setHurt(-5000, 0, dying, fight.fighters, killer.id)).toBe(true);
  expect([fighterOf(dying).isDead, hpOf(dying)]).toEqual([true, 0]);
  expect(onDead).toHaveBeenCalledTimes(1);
});

// With a cool-down of 0 the passive is ready again at once, and each heal raises it anew. Only the
// limit on nesting ends the chain.
test('a passive skill that triggers itself does not run forever', () => {
  const entity = fight.add({ now_hp: 1 }, { passives: [12] });
  const { skillState } = fighterOf(entity);
  const raised = SkillProcceser.onTriggerPassive(skillState, On.onCured);
  SkillProcceser.releasePassiveSkill(skillState, raised, fighterOf(entity), entity, undefined, fight.fighters);
  expect(hpOf(entity)).toBeGreaterThan(1);
});
