/*
 * Tests how fighters gain power, die, lose their summons and take over a new configuration. The
 * check for passive skills is replaced by a recorder, so the tests compare which fighter was asked
 * for which trigger, and in what order. Skills come from a small table that each test installs
 * anew.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import type { FighterConfig, FighterData } from '#src/battle/rules/FighterConfig';
import { fightSources } from '#src/battle/rules/fightTables';
import { PassiveTriggerType } from '#src/battle/rules/skillEnums';
import { tablesOf } from '#src/config/fixture';
import { AnimComp } from './AnimComp';
import { EAFCompType } from './Component';
import { combat } from './combat';
import type { ECSWorld } from './ECSWorld';
import type { Entity } from './Entity';
import { FighterComp, PowerChange } from './FighterComp';
import { FighterType } from './fighterEnums';
import { ROLE_STATE, RoleStateComp } from './RoleStateComp';
import { addWalker, createTestWorld } from './testWorld';

/**
 * Skills 1 and 2 are of type 0, the others of type 1. The cool-down of 5 becomes 5000 milliseconds
 * in a skill item.
 */
const skills = [1, 2, 3, 50, 51].map((id) => ({ id, cd: 5, skill_type: id < 3 ? 0 : 1 }));

let world: ECSWorld;
let tried: string[];

beforeEach(() => {
  world = createTestWorld();
  tried = [];
  fightSources.tables = () => tablesOf({ cfg_skillV2: skills });
  // Logs the id of the first passive skill, which addFighter makes equal to the entity's id, so
  // the log names the fighter. The empty result means that no passive skill is released.
  vi.spyOn(combat, 'onTriggerPassive').mockImplementation(({ skillStateItems_passive: [first] }, trigger) => {
    tried.push(`${first?.id} ${PassiveTriggerType[trigger]}`);
    return [];
  });
});

/** Adds a fighter whose passive skill id equals its entity id. */
function addFighter(campType: number, baseData: FighterData, classType = '1'): Entity {
  const fighter = new FighterComp(FighterType.Player, campType, 5000, baseData, classType);
  const entity = addWalker(world, 5, new AnimComp('idle'), new RoleStateComp(ROLE_STATE.FIGHT), fighter);
  const skills = [{ cfg_skill_id: 1 }, { cfg_skill_id: 50 }];
  // The skill state is set last because the entity's id is unknown until the world has created it.
  // That id needs a row in `skills`, which covers three fighters per world.
  fighter.skillState = FighterComp.getSkillState(skills, [{ cfg_skill_id: entity.id }]);
  return entity;
}

// A rate of 5000 multiplies gains by 1.5: time gives 20 + 0.1 × 10 × 1.5 = 21.5 and a hit 20 + 4 ×
// 1.5 = 26. A rate of −20000 would give a factor of −1, which is raised to 0. Without a mode the
// amount is not scaled. The result stays between 0 and 100, and reaching 100 triggers PowerMax.
test.each([
  { name: 'time', amount: 0.1, mode: PowerChange.Time, rate: 5000, power: 21.5 },
  { name: 'a hit', amount: 0, mode: PowerChange.Hit, rate: 5000, power: 26 },
  { name: 'a gain', amount: 10, mode: PowerChange.Gain, rate: 0, power: 30 },
  { name: 'a gain without restoring', amount: 10, mode: PowerChange.Gain, rate: -20000, power: 20 },
  { name: 'a cost above what is there', amount: -50, mode: undefined, rate: -20000, power: 0 },
  { name: 'more than fits', amount: 500, mode: undefined, rate: 0, power: 100 },
  { name: 'an invalid number', amount: Number.NaN, mode: undefined, rate: 0, power: 20 },
])('the power of a fighter is right after $name', ({ amount, mode, rate, power }) => {
  const values = { power: 100, now_power: 20, sec_add_power: 10, hit_power_restore: 4, power_restore_add_rate: rate };
  const entity = addFighter(1, values);
  FighterComp.changeNowPower(entity, amount, mode, [entity]);
  expect(entity[EAFCompType.Fighter]!.baseData.now_power).toBeCloseTo(power);
  expect(tried).toEqual(power === 100 ? [`${entity.id} PowerMax`] : []);
});

// The order is that of the list passed to onDead, not of creation. The dying fighter belongs to
// its own camp, so it gets PartnerDead too.
test('a death triggers the passive skills of all fighters in their order', () => {
  const [dying, friend, killer] = [addFighter(1, {}), addFighter(1, {}), addFighter(2, {})];
  dying[EAFCompType.Fighter]!.onDead(killer.id, [friend, dying, killer]);
  expect(tried).toEqual([
    `${friend.id} PartnerDead`,
    `${friend.id} AnyDead`,
    `${dying.id} PartnerDead`,
    `${dying.id} AnyDead`,
    `${dying.id} BeKill`,
    `${killer.id} EmenyDead`,
    `${killer.id} AnyDead`,
    `${killer.id} Kill`,
  ]);
  expect(dying[EAFCompType.Fighter]!.isDead).toBe(true);
});

test('a summon dies when its time is up or when its master dies', () => {
  const [master, summon] = [addFighter(1, {}, '2'), addFighter(1, {})];
  const skill = master[EAFCompType.Fighter]!.skillState.skillStateItems[1]!;
  // A `pet_id` marks the summoning skill, whose cool-down restarts when the summon dies while its
  // master is alive.
  skill.pet_id = 9;
  const fighter = summon[EAFCompType.Fighter]!;
  fighter.summonInfo(master.id, 1000);
  // Each call takes off 100 of the 1000 milliseconds, so nine calls leave 100 and the tenth kills.
  for (let i = 0; i < 9; i++) fighter.updateLiveTime([master, summon]);
  expect([fighter.isDead, skill.now_cd]).toEqual([false, 0]);
  fighter.updateLiveTime([master, summon]);
  expect([fighter.isDead, fighter.isSummonMonster, skill.now_cd]).toEqual([true, false, 5000]);
  expect(tried.at(-1)).toBe(`${master.id} CallerDead`);
  expect(summon[EAFCompType.Animation]!.animName).toBe('dead');

  const next = addFighter(1, {});
  next[EAFCompType.Fighter]!.summonInfo(master.id, 1000);
  master[EAFCompType.Fighter]!.onDead(undefined, [master, next]);
  expect(next[EAFCompType.Fighter]!.isDead).toBe(true);
  // The summon still has life time left, but updateLiveTime returns early for a dead fighter, so
  // its death is not handled a second time.
  tried = [];
  for (let i = 0; i < 20; i++) next[EAFCompType.Fighter]!.updateLiveTime([master, next]);
  expect(tried).toEqual([]);
});

// The fighter has 300 HP and 20 power, the configuration 50 and 60. The first case keeps the
// fighter's values, the second fills HP to the new maximum, the third takes the configuration's
// values, and the last revives with full HP and no power.
test.each([
  { options: { isUnReLife: true }, hp: 300, power: 20, cd: 700 },
  { options: { isUnReLife: true, isResetNowHp: true, isResetCd: true }, hp: 2000, power: 20, cd: 0 },
  { options: { isUnReLife: true, isUseSvrNowAtt: true }, hp: 50, power: 60, cd: 700 },
  { options: {}, hp: 2000, power: 0, cd: 700 },
])('an update with $options keeps or resets HP, power and cool-downs', ({ options, hp, power, cd }) => {
  const removed: number[] = [];
  vi.spyOn(combat, 'removeBuff').mockImplementation((id) => void removed.push(id));
  const entity = addFighter(1, { hp: 1000, now_hp: 300, power: 100, now_power: 20 });
  const fighter = entity[EAFCompType.Fighter]!;
  fighter.buffState.buffMap.set(4, { id: 4 } as never);
  fighter.skillState.skillStateItems[1]!.now_cd = 700;
  const attObj = { hp: 2000, now_hp: 50, power: 100, now_power: 60 };
  const skill_items = [{ cfg_skill_id: 50 }, { cfg_skill_id: 51 }];
  FighterComp.updateFighter(entity, { clasId: 1, lvl: 3, attObj, skill_items } as FighterConfig, options);

  expect(fighter.baseData).toMatchObject({ now_hp: hp, now_power: power });
  // Skill 50 is in both sets and keeps its 700 unless reset; skill 51 is new and starts at 0.
  expect(fighter.skillState.skillStateItems.map(({ now_cd }) => now_cd)).toEqual([cd, 0]);
  expect(removed).toEqual([4]);
});

// The configuration shares its attribute record with the fighter, so the old HP and power must be
// read before the new attributes are computed.
test('updating a fighter with its own configuration keeps its HP', () => {
  const attObj = { hp: 2000, now_hp: 300, power: 100, now_power: 20 };
  const entity = addFighter(1, attObj);
  const config = { clasId: 1, lvl: 3, attObj } as FighterConfig;
  FighterComp.updateFighter(entity, config, { isUnReLife: true });
  expect(entity[EAFCompType.Fighter]!.baseData).toMatchObject({ now_hp: 300, now_power: 20 });
});

// Skills 1 and 2 are both of type 0, and the later one wins; 50 is of type 1 and does not count.
test('the last skill of the normal kind is the normal attack', () => {
  const entries = [1, 2, 50].map((cfg_skill_id) => ({ cfg_skill_id }));
  expect(FighterComp.getSkillState(entries).normalSkillId).toBe(2);
});
