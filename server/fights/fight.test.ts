/*
 * Checks fights on a small set of fixture tables, mostly by comparing a fight with a replay of its
 * own report. heroOf builds the heroes as they arrive over the protocol, and fightTwice runs
 * Battle, encodes and decodes the report, and feeds it to the client's AutoFightAI round by round.
 * Both runs use the global MathUtil.seed and port, so they take place inside withRulesOf, one
 * after the other. The remaining tests look at results, numbering, time limits and the global
 * state after a fight.
 */
import { expect, test } from 'vitest';
import { Game } from '#server/game/Game';
import { AutoFightAI } from '#src/battle/rules/AutoFightAI';
import { fightPort } from '#src/battle/rules/fightPort';
import { MathUtil } from '#src/battle/rules/MathUtil';
import { RoleAttrMap as att } from '#src/battle/rules/RoleAttrMap';
import { HurtType, PassiveTriggerType, SkillTargetType, TargetLimit } from '#src/battle/rules/skillEnums';
import { type FixtureRows, tablesOf } from '#src/config/fixture';
import { EAFCompType, type Entity, port, ROLE_STATE } from '#src/ecs/core';
import { type Draft, type MessageClass, type Pt_WarHeroAtt, skarnvel_pt } from '#src/proto';
import { Battle } from './Battle';
import { Battlefield } from './Battlefield';
import { FightWorld } from './FightWorld';
import { fight } from './fight';
import { withRulesOf } from './withRulesOf';

/**
 * Has a row in the monster table but none in the hero table, so addFighter builds it as a monster.
 */
const BEAST = 5001;
const area = { circle: 1, single: 4 };

const strike = {
  skill_type: 0,
  gcd: 1,
  priority: 1,
  skill_distance: 1,
  skill_hurt_type: [HurtType.Near],
  hurt_range_type: area.single,
  target_type: SkillTargetType.NearNEnemy,
  hurt1_aims: TargetLimit.Enemy,
  hurt1_damage_attack_bonus: 10_000,
};
/**
 * The overrides must follow the spread of strike, or its values would win. With a cooldown above
 * 0, Report names the skill in the logs of its blows instead of writing 0.
 */
const passive = (kind: PassiveTriggerType) => ({
  ...strike,
  skill_type: 2,
  cd: 2,
  target_type: SkillTargetType.Self,
  trigger_type: [[1, kind]] as const,
  trigger_pro: 8000,
});
const self = { state1_rate: 10_000, state1_aims: TargetLimit.Self };
const state = { function_type: 2, overlay_type: 1 };

/** One skill of every kind that reports record differently. */
const rows: FixtureRows = {
  cfg_hero: [
    { id: 1, type: 1, radius: 0.5 },
    { id: 2, type: 2, radius: 0.5 },
    { id: 9, type: 9, radius: 0.3, skill_initi: [1], attribute: [[att.move_speed, 6]] },
    { id: 1101, type: 101, radius: 0.8 },
  ],
  cfg_monster: [{ id: BEAST, monstertype: 2, profession: 1101, lvl_press: [5, 10_000] }],
  cfg_attribute: [
    ...(['hp', 'attack', 'hit'] as const).map((att_name) => ({ id: att[att_name], att_name, inherit: 1 })),
    { id: att.hp_add_rate, att_name: 'hp_add_rate' },
  ],
  cfg_skillV2: [
    { ...strike, id: 1, name: 'strike' },
    {
      ...strike,
      id: 2,
      name: 'burst',
      skill_type: 1,
      cd: 4,
      priority: 5,
      cost: [1, 20],
      skill_distance: 5,
      hurt_range_type: area.circle,
      range_params: [4],
      harm_count: [4000, 6000],
      harm_time: [100, 400],
      state1_id: 901,
      state1_rate: 5000,
      state1_aims: TargetLimit.Enemy,
      state2_id: 902,
      state2_rate: 3000,
      state2_aims: TargetLimit.Enemy,
    },
    { ...strike, id: 3, name: 'ambush', skill_type: 1, cd: 6, priority: 4, flash_to: [1] },
    { ...strike, id: 4, name: 'call', skill_type: 1, cd: 3, priority: 9, pet_id: 9, pet_att: 5000, pet_duration: 5 },
    { ...strike, id: 8, name: 'snipe', skill_distance: 30, target_type: SkillTargetType.LowHpNEnemy },
    {
      ...strike,
      id: 9,
      name: 'slow call',
      skill_type: 1,
      cd: 999,
      priority: 9,
      pet_id: 9,
      pet_duration: 5,
      skill_distance: 30,
      target_type: SkillTargetType.LowHpNEnemy,
      harm_count: [10_000],
      harm_time: [3000],
    },
    {
      ...passive(PassiveTriggerType.HpLow),
      id: 5,
      name: 'second wind',
      trigger_param: [6000],
      skill_hurt_type: [HurtType.Cure],
      hurt1_aims: TargetLimit.Self,
      ...self,
      state1_id: 903,
    },
    { ...passive(PassiveTriggerType.BeHit), id: 6, name: 'revenge', target_type: 0 },
    { ...passive(PassiveTriggerType.XSecond), id: 7, name: 'growth', hurt1_aims: undefined, ...self, state1_id: 904 },
  ],
  cfg_stateV2: [
    { ...state, id: 901, gain_type: 1, attribute_id: att.now_hp, num: -30, duration: 3, interval: 1, crit_able: 1 },
    { ...state, id: 902, gain_type: 5, attribute_id: ROLE_STATE.CONK, num: 1, duration: 1, back_able: 1 },
    { ...state, id: 903, gain_type: 6, attribute_id: att.now_hp, num: 25, duration: 3, interval: 1 },
    { ...state, id: 904, gain_type: 2, attribute_id: att.hp_add_rate, num: 500, duration: 4, back_able: 1 },
  ],
};

/**
 * Without maps, a battlefield has no walk grid, so units can stand anywhere, and its points fall
 * back to the origin.
 */
const game = new Game({ tables: tablesOf(rows), maps: () => undefined, log: () => {} });

/**
 * Encodes and decodes a message, so that the tests work with what the protocol carries and not
 * with the original object.
 */
const sent = <Body>(type: MessageClass<Body>, body: Draft<Body>): Body => type.decode(type.encode(body));

interface Hero {
  camp: 1 | 2;
  id?: number;
  hp?: number;
  now_hp?: number;
  skills?: number[];
  passives?: number[];
}

/**
 * now_hp defaults to the hp given before it: hp 900 alone means full health at 900, while an
 * explicit now_hp of 0 makes a dead hero.
 */
function heroOf({ camp, id = 1, hp = 2000, now_hp = hp, skills = [1], passives = [] }: Hero): Pt_WarHeroAtt {
  const attributes = {
    base_hp: hp,
    hp,
    now_hp,
    attack: 120,
    defendse: 20,
    hit: 100,
    dodge: 20,
    move_speed: 5,
    base_power: 50,
    power: 100,
    sec_add_power: 5,
    hit_power_restore: 2,
    violent: 2000,
    luck_rate: 1000,
    ward_rate: 1000,
    vampire_rate: 500,
  };
  const entries = (ids: number[]) => ids.map((cfg_skill_id) => ({ cfg_skill_id, lvl: 1 }));
  // The cast only satisfies the type checker. Each name is looked up as it is written, so the keys
  // above must match those of RoleAttrMap.
  const att_list = Object.entries(attributes).map(([name, att_value]) => ({ att_id: att[name as 'hp'], att_value }));
  return sent(skarnvel_pt.Pt_WarHeroAtt, {
    heroatt: { hid: 1, hero_id: id, index_id: 1, att_list },
    camp_type: camp,
    hero_lvl: 3,
    fightPower: 100,
    rank_grade: 1,
    skill_items: entries(skills),
    p_skill_items: entries(passives),
  });
}

const stateOf = (unit: Entity) => {
  const { baseData, isDead, campType } = unit[EAFCompType.Fighter]!;
  // Rounds up as Report does, because a replay receives whole numbers: 12.3 HP on the server
  // compares as 13.
  return { campType, isDead, hp: Math.ceil(baseData.now_hp ?? 0) };
};
/**
 * Keys come in the order in which the buffs were added, so comparing these lists also compares
 * that order.
 */
const buffsOf = (unit: Entity) => [...unit[EAFCompType.Fighter]!.buffState.buffMap.keys()];

/** Returns the state after every round, both on the server and in a replay of its report. */
function fightTwice<Moment>(heroes: Pt_WarHeroAtt[], seed: number, look: (unit: Entity) => Moment) {
  const fought = withRulesOf(game, () => {
    // Set before the battle exists, so that the same seed gives the same fight. Each round then
    // records the seed it starts with.
    MathUtil.seed = seed;
    const battle = new Battle(new Battlefield(game, 1, 0), heroes);
    const moments: Moment[][] = [];
    // Nothing limits the rounds here, so the heroes passed in must be able to finish each other
    // off.
    while (!battle.isOver) {
      battle.playRound();
      // Taken after each round. A row gets longer once a summon has joined the units.
      moments.push(battle.units.map(look));
    }
    return { moments, rounds: battle.rounds };
  });
  const { war_heros, bs } = sent(skarnvel_pt.Pt_war_command, { war_res: 1, war_heros: heroes, bs: fought.rounds });
  const replayed = withRulesOf(game, () => {
    const errors: string[] = [];
    // Collects the replay's error messages, so that a test can require that there were none.
    port.log = { ...port.log, e: (text) => errors.push(text) };
    const world = new FightWorld(1);
    fightPort.createCallerFighterByServer = ({ pet, s }, units) => {
      // s is the number of the summoning unit, counted from 1, hence the index s - 1. The summon
      // goes to the end of the list as in Battle, which keeps later numbers valid.
      if (pet) units.push(world.addSummon(pet, units[s - 1]!));
    };
    // Repeats the order of Battle: camp 1 before camp 2, each reversed. Dead heroes of camp 1 are
    // not dropped here as they are there, so callers pass living ones, or the numbers would shift.
    // The positions may differ, since the compared states contain none.
    const units = [1, 2]
      .flatMap((camp) => war_heros.filter(({ camp_type }) => camp_type === camp).reverse())
      .map((hero) => world.addFighter(hero, { x: 0, y: 0 })!);
    for (const unit of units) unit.lock = true;
    const moments = bs.map((round, index) => {
      AutoFightAI.playOnRoundV2(units, round, index, world);
      return units.map(look);
    });
    return { moments, errors };
  });
  return { fought, replayed };
}

test.each([1, 2, 3, 4])('a replay has the HP and the deaths of the fight in every round (seed %i)', (seed) => {
  // Together these heroes use skills 1 to 7, so area damage, a flash, a summon, healing and
  // triggered passives all meet in one fight.
  const heroes = [
    heroOf({ camp: 1, skills: [1, 2], passives: [5, 7] }),
    heroOf({ camp: 1, id: 2, skills: [1, 4], passives: [6] }),
    heroOf({ camp: 2, id: BEAST, skills: [1, 2], passives: [5, 6] }),
    heroOf({ camp: 2, id: BEAST, skills: [1, 3], passives: [7] }),
    heroOf({ camp: 2, id: BEAST, hp: 900 }),
  ];
  const { fought, replayed } = fightTwice(heroes, seed, stateOf);
  expect(replayed.errors).toEqual([]);
  expect(replayed.moments).toEqual(fought.moments);
  // A summon has joined.
  expect(fought.moments.at(-1)!.length).toBeGreaterThan(heroes.length);
});

test('blows are credited to whoever struck, also when the victim heals in the same step', () => {
  // Both camps get the same team. Passive 5 heals its owner at low HP, which puts healing and
  // blows into the same steps.
  const heroes = ([1, 2] as const).flatMap((camp) => [
    heroOf({ camp, skills: [1, 2], passives: [5, 7] }),
    heroOf({ camp, skills: [1, 2], passives: [5, 6] }),
  ]);
  const blows = withRulesOf(game, () => {
    MathUtil.seed = 1;
    const battle = new Battle(new Battlefield(game, 1, 0), heroes);
    while (!battle.isOver) battle.playRound();
    const campOf = (unit: number) => battle.units[unit - 1]?.[EAFCompType.Fighter]?.campType;
    // Flattens the commands of all rounds into one list of logs. Damage has a negative hurt and
    // healing a positive one, so the filter below keeps the blows.
    const logs = battle.rounds.flatMap(({ pcs }) => pcs.flatMap(({ fight_log }) => fight_log?.skill_logs ?? []));
    return logs.filter(({ hurt }) => hurt < 0).map(({ self_id, tar_id }) => [campOf(self_id), campOf(tar_id)]);
  });
  // Without enough blows, the next check would pass on an empty list and prove nothing.
  expect(blows.length).toBeGreaterThan(10);
  expect(blows.filter(([attacker, target]) => attacker === target)).toEqual([]);
});

test('a replay draws the same buffs', () => {
  const heroes = [heroOf({ camp: 1, skills: [1, 2] }), ...[1, 2].map(() => heroOf({ camp: 2, skills: [1, 2] }))];
  const { fought, replayed } = fightTwice(heroes, 7, buffsOf);
  // The buff depends on a random draw, so the seed must be one with which it lands at least once.
  // flat(2) removes the levels of rounds and units and leaves the buff ids.
  expect(fought.moments.flat(2)).toContain(902);
  expect(replayed.moments).toEqual(fought.moments);
});

test('a summon appears even if the target of its skill has fallen meanwhile', () => {
  // Skill 8 strikes the enemy with the lowest HP from afar, while the hit of skill 9 that brings
  // the summon takes 3000 ms to land.
  const team = [heroOf({ camp: 1, skills: [8] }), heroOf({ camp: 1, id: 2, skills: [1, 9] })];
  const enemies = [heroOf({ camp: 2, now_hp: 1 }), heroOf({ camp: 2 })];
  const { fought, replayed } = fightTwice([...team, ...enemies], 1, stateOf);
  // Index 25 is the state after 26 rounds, or 2.6 seconds, which is before the delayed hit can
  // land.
  expect(fought.moments[25]!.some(({ isDead }) => isDead)).toBe(true);
  // Four heroes and one summon. The cooldown of 999 keeps skill 9 from bringing a second one.
  expect(fought.moments.at(-1)).toHaveLength(5);
  expect(replayed.moments).toEqual(fought.moments);
});

test.each([
  { name: 'the stronger side wins', heroes: [heroOf({ camp: 1 }), heroOf({ camp: 2, hp: 300 })], result: 1 },
  { name: 'the weaker side loses', heroes: [heroOf({ camp: 1, hp: 300 }), heroOf({ camp: 2 })], result: 2 },
  { name: 'a fight without heroes is lost', heroes: [], result: 2 },
  {
    name: 'a fight is lost when its time runs out',
    heroes: [heroOf({ camp: 1 }), heroOf({ camp: 2, hp: 1e9 })],
    result: 2,
    seconds: 5,
  },
])('$name', ({ heroes, result, seconds }) => {
  const report = fight({ game, mapId: 1, heroes, seed: 3, maxSeconds: seconds });
  expect(report.war_res).toBe(result);
  expect(report.bs.length).toBeGreaterThan(0);
  // A second has ten rounds, so a limit of 5 seconds gives exactly 50.
  if (seconds) expect(report.bs.length).toBe(10 * seconds);
  // The same input and seed must give an equal report, whatever the first fight left behind.
  expect(fight({ game, mapId: 1, heroes, seed: 3, maxSeconds: seconds })).toEqual(report);
});

test('heroes who are dead at the start get no index, and leaders come first', () => {
  // The differing HP values serve as labels. Reversing camp 1 gives 30, dead, 10, and dropping the
  // dead hero leaves 30, 10. Camp 2 becomes 50, 40.
  const heroes = [
    heroOf({ camp: 1, hp: 10 }),
    heroOf({ camp: 1, now_hp: 0 }),
    heroOf({ camp: 1, hp: 30 }),
    heroOf({ camp: 2, hp: 40 }),
    heroOf({ camp: 2, hp: 50 }),
  ];
  const units = withRulesOf(game, () => new Battle(new Battlefield(game, 1, 0), heroes).units.map(stateOf));
  expect(units.map(({ hp }) => hp)).toEqual([30, 10, 50, 40]);
});

test('a fight leaves the rules of a client in the same process as they were', () => {
  // Differs from the seed 3 of the fight, so a seed that leaked out would show.
  MathUtil.seed = 99;
  const { updateState } = port;
  fight({ game, mapId: 1, heroes: [heroOf({ camp: 1 }), heroOf({ camp: 2 })], seed: 3 });
  expect(MathUtil.seed).toBe(99);
  expect(port.updateState).toBe(updateState);
});
