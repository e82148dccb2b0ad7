/*
 * Tests both ways of driving a fight: local steps, where fighters choose their own skills and
 * targets, and rounds of a report, where the outcome is given. Each test builds its units in a
 * fresh `TestFight`, advances it by hand and inspects skill, buff and HP state. Deaths and logged
 * errors are captured through the replaced ports. Skills often take effect in two stages, a queued
 * hit and its damage, so several tests look at the queue rather than at HP.
 */
import { beforeEach, expect, test } from 'vitest';
import { EAFCompType, type Entity, getRoleHudComp, HUD_TYPE, port, ROLE_STATE, RoleStateComp } from '#src/ecs/core';
import { type Draft, type Pt_b, skarnvel_pt } from '#src/proto';
import { AutoFightAI } from './AutoFightAI';
import { type EnemyDeath, fightPort } from './fightPort';
import { PassiveTriggerType } from './skillEnums';
import { fighterOf, hpOf, TestFight } from './testFighters';

/**
 * Shared by the skills below, so that they differ mainly in type, priority and cool-down. Skill 3
 * overrides the target type.
 */
const blow = { hurt_range_type: 4, target_type: 2, hurt1_aims: 2, hurt1_damage_attack_bonus: 10_000, gcd: 1 };
const certain = 10_000;

let fight: TestFight;
let deaths: EnemyDeath[];
let errors: string[];

// The ports are shared module objects, so the recorders are installed anew and emptied before each
// test.
beforeEach(() => {
  fight = new TestFight({
    cfg_skillV2: [
      { id: 1, skill_type: 0, cd: 1, ...blow },
      { id: 2, skill_type: 1, cd: 5, priority: 5, kill_eff: 'fx_dead', ...blow },
      { id: 3, skill_type: 1, cd: 5, priority: 9, ...blow, target_type: 8 },
      {
        id: 5,
        skill_type: 2,
        cd: 9,
        target_type: 13,
        trigger_pro: certain,
        trigger_type: [[1, PassiveTriggerType.EnterFightXSecond]],
        trigger_param: [1],
        state1_id: 7,
        state1_rate: certain,
        state1_aims: 3,
      },
    ],
    cfg_stateV2: [
      { id: 7, state_name: 'ready', function_type: 2, duration: 9 },
      {
        id: 8,
        state_name: 'venom',
        function_type: 2,
        duration: 9,
        interval: 1,
        gain_type: 1,
        attribute_id: 11004,
        num: -99,
      },
    ],
  });
  deaths = [];
  errors = [];
  fightPort.onEnemyDead = (death) => deaths.push(death);
  port.log = { ...port.log, e: (text) => errors.push(text) };
});

const skillsOf = (entity: Entity) => fighterOf(entity).skillState;
const buffsOf = (entity: Entity) => [...fighterOf(entity).buffState.buffMap.keys()];
/**
 * The index is the number of the step, which the timed passive below depends on.
 */
const step = (index = 0) => AutoFightAI.oneLocalRoundFight(fight.fighters, fight.world, index);

// ── Local steps ──

test('the best skill that finds a target is used', () => {
  // Skill 3 has the highest priority, 9, and is tried first. As it finds no target, skill 2 with
  // priority 5 is taken before the normal attack. The list of excluded skills is empty again after
  // the step.
  const [hero, enemy] = [fight.add({}, { skills: [1, 2, 3] }), fight.add({}, { camp: 2 })];
  step();
  // Nobody has summons, so the first choice finds no target.
  expect(skillsOf(hero)).toMatchObject({ nowSkillId: 0, excludeSkillIds: [], delayHitSkillInfos: [{ skillId: 2 }] });
  // The step merely queued the hit. Damage is dealt here, from the initial 1000 HP.
  AutoFightAI.dealSkillHit(fight.fighters, fight.world);
  expect(hpOf(enemy)).toBeLessThan(1000);
});

// Skill 2 would be preferred if the hero were not silenced. The first step has no enemy and shows
// that nothing is queued without a target.
test('a silenced fighter uses only its normal attack', () => {
  const hero = fight.add({}, { skills: [1, 2] });
  RoleStateComp.setEntityStateType(hero, ROLE_STATE.SILENCE);
  step();
  expect(skillsOf(hero)).toMatchObject({ nowSkillId: 0, delayHitSkillInfos: [] });
  fight.add({}, { camp: 2 });
  step();
  expect(skillsOf(hero).delayHitSkillInfos).toMatchObject([{ skillId: 1 }]);
});

test('a taunted fighter attacks the taunter, and finds itself another target once that is dead', () => {
  const hero = fight.add({}, { skills: [1, 2] });
  // The taunter is added second, so the test can tell a forced target from the one the hero picks
  // by itself.
  const [near, taunter] = [fight.add({}, { camp: 2 }), fight.add({}, { camp: 2 })];
  RoleStateComp.setEntityStateType(hero, ROLE_STATE.BE_SNEER, taunter.id);
  step();
  expect(skillsOf(hero).delayHitSkillInfos.at(-1)).toMatchObject({ skillId: 1, tarIds: [taunter.id] });

  // Ends the shared cool-down left by the first attack, so that the hero can strike again in the
  // very next step.
  skillsOf(hero).now_gcd = 0;
  RoleStateComp.setFighterDead(taunter);
  step();
  expect(hero[EAFCompType.RoleState]!.mustAtk).toBe(false);
  expect(skillsOf(hero).delayHitSkillInfos.at(-1)).toMatchObject({ skillId: 1, tarIds: [near.id] });
});

// The passive waits for 1 second. At ten steps a second, step 9 is 0.9 s and still too early,
// while step 10 is exactly 1 s. The last check shows that the frozen hero has not attacked
// meanwhile.
test('timed passive skills trigger even while the fighter is frozen', () => {
  const hero = fight.add({}, { skills: [1], passives: [5] });
  fight.add({}, { camp: 2 });
  RoleStateComp.setEntityStateType(hero, ROLE_STATE.FROZEN);
  step(9);
  expect(buffsOf(hero)).toEqual([]);
  step(10);
  expect(buffsOf(hero)).toEqual([7]);
  expect(skillsOf(hero).delayHitSkillInfos).toEqual([]);
});

test('the death of an enemy is reported once: when it has been shown, or at the end of the fight', () => {
  fight.add();
  const [first, last] = [50, 51].map((heroId) => {
    const enemy = fight.add({}, { camp: 2 });
    enemy[EAFCompType.RoleInfoComp]!.info.heroId = heroId;
    return enemy;
  });
  // Returns the summary of one step. `deaths`, filled through the port, is checked separately at
  // the end.
  const run = () => AutoFightAI.fieldFight(fight.fighters, fight.world, 0);
  RoleStateComp.setFighterDead(first!);
  // A dead enemy leaves the remaining count at once, but its id is held back until the death has
  // been shown.
  expect(run()).toEqual({ selfTeamAllDead: false, remainEnemyCount: 1, deadMonsEntityIds: [] });
  RoleStateComp.setFighterShowDead(first!);
  // Two runs in a row: the first reports the id, the second must not repeat it.
  expect([run(), run()].map(({ deadMonsEntityIds }) => deadMonsEntityIds)).toEqual([[first!.id], []]);
  RoleStateComp.setFighterDead(last!);
  // No enemy remains, so the fight is over and the last death goes to the port without having been
  // shown.
  expect(run()).toEqual({ selfTeamAllDead: false, remainEnemyCount: 0, deadMonsEntityIds: [] });
  expect(deaths.map(({ mIds }) => mIds)).toEqual([[50], [51]]);
});

// ── Reports ──

const play = (round: Draft<Pt_b>) => {
  const { Pt_b } = skarnvel_pt;
  AutoFightAI.playOnRoundV2(fight.fighters, Pt_b.decode(Pt_b.encode({ r: 1, ...round })), 3, fight.world);
};
/**
 * `hurt` and `tar_nhp` are deliberately independent: with 600 the target goes from 1000 to 600 HP
 * although the hit says 10. This shows that HP is taken from the report and not calculated.
 */
const log = (self_id: number, tar_id: number, tar_nhp: number) => ({
  skill_logs: [
    { skill_id: 2, self_id, tar_id, hurt: -10, hurt_type: 0, self_nhp: 900, self_np: 20, tar_nhp, tar_np: 30 },
  ],
});

/**
 * The units get the ids 1, 2 and 3, which the commands refer to. Hero ids are set to the same
 * numbers, so reported deaths can be matched to units.
 */
function reportFight(): [Entity, Entity, Entity] {
  const units = [fight.add({}, { skills: [1, 2] }), fight.add({}, { camp: 2 }), fight.add({}, { camp: 2 })] as const;
  for (const unit of units) {
    unit.lock = true;
    unit[EAFCompType.RoleInfoComp]!.info.heroId = unit.id;
  }
  return [...units];
}

test('a replay takes HP and power from the report, and fighters die when a round lists them', () => {
  const [hero, enemy] = reportFight();
  play({ pcs: [{ s: 1, t: [2], k: 2, r: 5, fight_log: log(1, 2, 0) }] });
  expect(skillsOf(hero)).toMatchObject({ delayHitSkillInfos: [], nowSkillId: 0 });
  // The skill's cool-down of 5 is in seconds, the running value in milliseconds.
  expect(skillsOf(hero).initSkillItemMap.get(2)!.now_cd).toBe(5000);
  expect(fighterOf(hero).baseData).toMatchObject({ now_hp: 900, now_power: 20 });
  // HP of 0 does not kill in a replay. The fighter stays alive until a round lists it, but the
  // effect for its death is already stored.
  expect(fighterOf(enemy)).toMatchObject({
    isDead: false,
    deadEffect: 'fx_dead',
    baseData: { now_hp: 0, now_power: 30 },
  });

  play({ ds: [1, 2, 3] });
  expect(fight.fighters.map((unit) => fighterOf(unit).isDead)).toEqual([true, true, true]);
  // Only the two enemies are reported, together in one entry. The hero, unit 1, is not.
  expect(deaths).toMatchObject([{ mIds: [2, 3] }]);
});

test('a hit command deals damage without starting a cool-down', () => {
  const [hero] = reportFight();
  // `h` marks the landing of a blow: the log is applied at once, and the cool-down stays at 0.
  play({ pcs: [{ s: 1, t: [2], k: 2, h: true, r: 5, fight_log: log(1, 2, 600) }] });
  expect(skillsOf(hero).initSkillItemMap.get(2)!.now_cd).toBe(0);
  expect(hpOf(fight.fighters[1]!)).toBe(600);
});

test('a command without targets still moves its fighter and sets HP', () => {
  const [hero] = reportFight();
  // Without `t` the skill is not used, so no cool-down starts, yet position and log still count.
  play({ pcs: [{ s: 1, k: 2, r: 5, x: 0, y: 5, fight_log: log(1, 2, 600) }] });
  expect(hero[EAFCompType.MotionCtrl]!.targetPos).toEqual({ x: 0, y: 5 });
  expect(skillsOf(hero).initSkillItemMap.get(2)!.now_cd).toBe(0);
  expect(hpOf(fight.fighters[1]!)).toBe(600);
});

// Three commands follow a walk: a landing hit lets it go on, a new skill without a position stops
// it, and one with a position starts it again.
test('a fighter of a report stops to strike, unless its skill comes with a walk', () => {
  const [hero] = reportFight();
  const isWalking = () => hero[EAFCompType.MotionCtrl]!.isTarMove;
  play({ pcs: [{ s: 1, t: [2], r: 5, x: 0, y: 5 }] });
  play({ pcs: [{ s: 1, t: [2], k: 2, h: true, r: 5 }] });
  expect(isWalking(), 'while an earlier blow lands').toBe(true);
  play({ pcs: [{ s: 1, t: [2], k: 2, r: 5 }] });
  expect(isWalking()).toBe(false);
  play({ pcs: [{ s: 1, t: [2], k: 2, r: 5, x: 0, y: 5 }] });
  expect(isWalking()).toBe(true);
});

test('unknown fighters and skills in a report are logged and skipped', () => {
  reportFight();
  // The unknown unit and the unknown skill are logged, and the flash with a missing skill gives
  // two messages. The unknown target in the fourth command and the unknown id in `ds` are skipped
  // without one.
  play({
    pcs: [
      { s: 9, t: [2], k: 2, r: 5 },
      { s: 1, t: [2], k: 77, r: 5, fight_log: log(1, 2, 600) },
      { s: 1, t: [2], k: 77, f: true, x: 1, y: 1, r: 5 },
      { s: 1, t: [2, 9], k: 0, r: 5, fight_log: log(1, 9, 600) },
    ],
    ds: [9],
  });
  expect(errors).toEqual([
    'entity is null,round:3,commandIndex:0,entityId:9',
    'skillItem is null,round:3,commandIndex:1,skillItemId:77',
    '战报闪现,技能77不存在',
    'skillItem is null,round:3,commandIndex:2,skillItemId:77',
  ]);
  // The second command's log would have set this to 600, so an unknown skill also discards its
  // log.
  expect(hpOf(fight.fighters[1]!)).toBe(1000);
});

test('damage numbers float over the target, and life steal over the attacker', () => {
  const floats: unknown[] = [];
  const [hero, enemy] = reportFight();
  // A rate of 5000 is one half: the hit of 10 returns 5 to the attacker, which is the number
  // expected over the hero.
  fighterOf(hero).baseData.vampire_rate = 5000;
  // Each unit gets a stub display that notes whose text it was, so both numbers land in one list
  // in the order they appear.
  for (const unit of [hero, enemy]) {
    const hud = getRoleHudComp(HUD_TYPE.FIGHTER);
    const view = { showHud() {}, hideHud() {}, refreshPowerBar() {}, getPos: () => ({ x: 0, y: 0 }) };
    hud.uiCtrl = { ...view, floatText: (...what) => floats.push([unit === hero ? 'hero' : 'enemy', ...what]) };
    fight.world.addComp(unit, hud);
  }
  // The usual log entry with another `hurt_type`, which shows as the letter in front of the damage
  // number.
  const [blow] = log(1, 2, 600).skill_logs;
  play({ pcs: [{ s: 1, t: [2], k: 0, r: 5, fight_log: { skill_logs: [{ ...blow!, hurt_type: 3 }] } }] });
  expect(floats).toEqual([
    ['hero', undefined, 1, 5],
    ['enemy', 'B', 2, -10],
  ]);
});
