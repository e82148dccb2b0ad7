/*
 * Drives CommandFightCtrl through setup, start, replay and exit on a test map, moving time on by
 * hand with pass. Each test gets a new controller and an opened field, then checks entities,
 * callbacks and the fight state. The expected times and HP shares follow from the small reports
 * built here.
 */
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import { EAFCompType, port } from '#src/ecs/core';
import { giveNode, placeOf, warHero, whileRunning } from '#src/ecs/testCtrl';
import type { Pt_b, Pt_war_command } from '#src/proto';
import { BEETLE, MAP, openField, pass } from '../field/testField';
import { BattleLogCompare } from '../rules/BattleLogCompare';
import { CommandFightCtrl } from './CommandFightCtrl';
import { CommandFightState } from './CommandFightState';

/**
 * Key of a hero's HP at the start. A value of 0 makes the hero enter the fight dead, as the first
 * test checks.
 */
const NOW_HP = 11004;
let fight: CommandFightCtrl;

/**
 * A round in which nothing happens; a test overrides just the fields it needs.
 */
const round = (more: Partial<Pt_b> = {}): Pt_b => ({ r: 1, pch: [], pcs: [], ds: [], ...more });
/** Two heroes, the second of them dead, against a beetle. */
const report = (rounds: Pt_b[]): Pt_war_command => ({
  war_res: 1,
  war_heros: [
    warHero(12, 2, { [NOW_HP]: 0 }),
    warHero(11, 1, { [NOW_HP]: 500 }),
    { ...warHero(1, BEETLE, { [NOW_HP]: 1000 }), camp_type: 2 },
  ],
  bs: rounds,
});
/**
 * The setup needs the heroes but no rounds, so an empty report supplies them. Values in more
 * replace the defaults, such as the map.
 */
const setUp = (more = {}) => whileRunning(fight.initPveFight({ mapId: MAP, warHeros: report([]).war_heros, ...more }));

beforeEach(async () => {
  await openField();
  Object.assign(m.battle_m, { initBattleStat: vi.fn(), specialEfConfig: { sef_now_cd: 0 }, updateState: vi.fn() });
  fight = new CommandFightCtrl();
});

test('rounds play one by one, and the fight ends a second after the last', async () => {
  await setUp();
  const { ecsCtrl } = m;
  const [first, second] = ecsCtrl.getSelfTeam();
  // The report lists the dead hero 12 first, yet the living hero 11 leads the team, so the team
  // does not follow the report's order.
  expect([first, second].map((hero) => hero![EAFCompType.Fighter]!.isDead)).toEqual([false, true]);
  expect([placeOf(first), placeOf(ecsCtrl.getEnemys()[0])]).toEqual([
    [-11.2, 11.8],
    [-8.5, 17.8],
  ]);
  const [ended, shares] = [vi.fn(), vi.fn()];
  // The beetle starts with 1000 HP and loses 300, which leaves 700 and a share of 0.7. The hero's
  // 450 gives 0.45.
  const blow = { skill_id: 0, self_id: 1, tar_id: 2, hurt: -300, self_nhp: 450, self_np: 0, tar_nhp: 700, tar_np: 0 };
  const command = { s: 1, t: [2], k: 0, p: [], r: 1, fight_log: { skill_logs: [{ ...blow, hurt_type: 1 }] } };
  // The first round carries the blow, the second is empty, and the third lists fighter 2 in ds,
  // which kills the beetle although it had 700 HP left.
  fight.startFight(report([round({ pcs: [command] as never }), round(), round({ ds: [2] })]), ended, undefined, shares);
  await pass(0.12);
  // The dead hero gets no index, so the beetle is the second fighter.
  expect(shares.mock.lastCall?.map((map) => [...map])).toEqual([[[11, 0.45]], [[BEETLE, 0.7]]]);
  // At 1.27 seconds in all, each of the three rounds has reported its shares but the end is still
  // due. It comes by 1.37, so the last round plays at around 0.3.
  await pass(1.15);
  expect(shares).toHaveBeenCalledTimes(3);
  expect(ended).not.toHaveBeenCalled();
  await pass(0.1);
  expect(ended).toHaveBeenCalledTimes(1);
  expect(ecsCtrl.getEnemys()[0]![EAFCompType.Fighter]!.isDead).toBe(true);

  const left = vi.fn();
  // Outside a setup the callback runs before exitFight returns, so it can be checked without
  // waiting.
  fight.exitFight(left);
  expect([left.mock.calls.length, ecsCtrl.getEnemys().length, fight.isFightEnd]).toEqual([1, 0, true]);
});

test('teams walk in before the first round', async () => {
  await setUp({ isMoveToStandBeforeReady: true });
  const { ecsCtrl } = m;
  const fighters = [ecsCtrl.getSelfTeam()[0], ecsCtrl.getEnemys()[0]].map(giveNode);
  const [ready, shares] = [vi.fn(), vi.fn()];
  fight.startFight(report([round()]), undefined, ready, shares);
  // Still walking after 0.3 seconds, so no round has reported shares. After 6 more, the teams
  // stand where the first test found them without a walk.
  await pass(0.3);
  expect(shares).not.toHaveBeenCalled();
  await pass(6);
  expect(ready).toHaveBeenCalledTimes(1);
  expect(shares).toHaveBeenCalledTimes(1);
  expect(fighters.map(placeOf)).toEqual([
    [-11.2, 11.8],
    [-8.5, 17.8],
  ]);
});

test('a fight that is left during its setup ends right after the setup', async () => {
  const [left, again] = [vi.fn(), vi.fn()];
  const settingUp = setUp();
  // The first exit has to wait for the setup to finish, while the second is answered at once. A
  // caller that needs the fight to be gone must therefore be the first.
  fight.exitFight(left);
  fight.exitFight(again);
  expect([left.mock.calls.length, again.mock.calls.length]).toEqual([0, 1]);
  await settingUp;
  expect([left.mock.calls.length, fight.fightState]).toEqual([1, CommandFightState.NONE]);
  // The early exit must not carry over to the next setup.
  await setUp();
  expect(fight.isReady).toBe(true);
});

test('a report without rounds does not start, and a running fight is not replaced', async () => {
  await setUp();
  fight.startFight(report([]));
  // Being refused leaves the fight ready, so the next report can still start it.
  expect(fight.isReady).toBe(true);
  fight.startFight(report([round(), round()]));
  // A setup during a replay returns without touching it, so the state stays FIGHTING.
  await setUp();
  expect(fight.fightState).toBe(CommandFightState.FIGHTING);
});

test('a map that is missing leaves no fight behind', async () => {
  await setUp({ mapId: 999 });
  // Both flags matter: a failed setup must not count as ready, nor block the next one as if it
  // were running.
  expect([fight.isReady, fight.isFightEnd]).toEqual([false, true]);
  await setUp();
  expect(fight.isReady).toBe(true);
});

test('a defending player fights in the enemy’s place, but is marked as the own side', async () => {
  const warHeros = [warHero(11, 1), { ...warHero(21, 2), camp_type: 2 }];
  const enemyTeamInfo = { playerInfo: {}, campType: 2, heroMap: new Map([[11, { name: 'rival' }]]) };
  await whileRunning(fight.initFightForPvp({ mapId: MAP, warHeros, isDefenser: true, enemyTeamInfo }));
  // Gives the hero id, the camp used in the fight and the camp used for display. Hero 11 fights in
  // camp 1 but is displayed as 2, and hero 21 the other way round.
  const lookOf = (entity = m.ecsCtrl.getSelfTeam()[0]) => {
    const { info, fighterUIInfo } = entity![EAFCompType.RoleInfoComp]!;
    return [info.heroInfo?.heroId, entity![EAFCompType.Fighter]!.campType, fighterUIInfo!.campType];
  };
  expect([lookOf(), lookOf(m.ecsCtrl.getEnemys()[0])]).toEqual([
    [11, 1, 2],
    [21, 2, 1],
  ]);
});

test('with the comparison log on, a replay logs each round and every skill that the client lacks', async () => {
  await setUp();
  const [info, error] = [vi.spyOn(port.log, 'i'), vi.spyOn(port.log, 'e')];
  BattleLogCompare.openLog = true;
  // The flag is static and would outlast this test, so it is reset even if an expectation fails.
  onTestFinished(() => {
    BattleLogCompare.openLog = false;
  });
  const blow = { skill_id: 987, self_id: 1, tar_id: 2, hurt: -1, self_nhp: 450, tar_nhp: 999, hurt_type: 1 };
  const command = { s: 1, t: [2], k: 0, p: [], r: 1, fight_log: { skill_logs: [blow] } };
  fight.startFight(report([round({ pcs: [command] as never })]));
  await pass(1.5);

  // Joining the calls into one string lets a single pattern check their order as well as their
  // presence.
  expect(info.mock.calls.join()).toMatch(/第1回合-+开始.*buff数据对比.*技能顺序对比.*技能数值对比.*第1回合-+结束/);
  expect(error).toHaveBeenCalledWith('[服务端战斗Log] 没有这个技能:987');
});
