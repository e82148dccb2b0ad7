/*
 * Tests both kinds of boss fight against a small made-up map, small config tables and a test
 * server. Before each test the setup opens a new controller with a team of two heroes. The tests
 * then start a real fight and move the clock forward by hand, so waits such as deaths, delayed
 * stops and model loading can be checked at chosen moments. Server pushes are imitated by calling
 * the fight's methods with records built by the helpers in the middle.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { loader } from '#assets';
import { timer } from '#engine';
import { EAFCompType, type Entity, FighterComp, ROLE_STATE, RoleStateComp } from '#src/ecs/core';
import { openCtrl, placeOf, warHero, whileRunning } from '#src/ecs/testCtrl';
import { useTables } from '#src/ecs/testTables';
import { plainFeatures, setManagers } from '#src/framework/testManagers';
import { fetchMap } from '#src/map/fetchMap';
import type { Pt_HeroBaseInfo, Pt_RoleBaseInfo } from '#src/proto';
import { FieldFightScene } from '../FieldFightScene';
import { pass } from '../field/testField';
import { AutoFightAI } from '../rules/AutoFightAI';
import { MutiPlayerBossBattle } from './MutiPlayerBossBattle';
import { SingleBossBattle } from './SingleBossBattle';

const MAP = 406101;
const BOSS = 5300101;
const SUMMONER = 2;
/** A class that is not in the player's team. */
const STRANGER = 3;

/**
 * Positions by point id; `cfg_monster` below gives each id its type. 49001 and 49002 have type 9,
 * so they are the heroes' stand points. Scene coordinates differ from these: the point (12, 10) is
 * expected at [-12.5, 10.5].
 */
const itemData = {
  40000: [],
  45150: [{ x: 10, y: 4 }],
  47001: [{ x: 10, y: 16 }],
  49001: [{ x: 10, y: 10 }],
  49002: [{ x: 12, y: 10 }],
  49011: [{ x: 20, y: 16 }],
};
/**
 * Pairs ids and names by position: 11001 is `base_hp`, which the boss's row in `cfg_monsterexp`
 * sets to 100.
 */
const attributes = [11001, 11009, 11023].map((id, i) => ({
  id,
  att_name: ['base_hp', 'base_attack', 'move_speed'][i]!,
}));

beforeEach(async () => {
  const { server } = await openCtrl();
  // The summoner is listed first, yet the tests expect hero 11 at the front of the team as its
  // leader.
  server.team = [warHero(12, SUMMONER), warHero(11, 1)];
  // `BossBattle` calls `initBattleStat` as the last step of showing a fight.
  setManagers({ battle_m: { ...plainFeatures().battle_m, initBattleStat: vi.fn() } });
  const { host } = loader;
  loader.host = {
    ...host,
    // Answers only requests for the test map and passes all others on to the previous host.
    text: async (url) =>
      url.includes(`map_${MAP}`)
        ? JSON.stringify({ mapId: MAP, mapWidth: 40, mapHeight: 40, itemData })
        : host.text(url),
  };
  // The value 2 in `cfg_general` replaces the default limit of five other players, so the limit is
  // reached with two.
  useTables({
    cfg_map: [{ id: MAP, mapUrl: 'd3Res/d3Scenes/town.ls' }],
    cfg_monster: [
      { id: 40000, monstertype: 0 },
      { id: 45150, monstertype: 6 },
      { id: 47001, monstertype: 7 },
      { id: 49001, monstertype: 9 },
      { id: 49002, monstertype: 9 },
      { id: 49011, monstertype: 13 },
      { id: BOSS, monstername: 'ape', monstertype: 3, profession: 1101, lv: 1 },
    ],
    cfg_monsterexp: [{ id: 1, lv: 1, attribute: [[11001, 100]] }],
    cfg_attribute: attributes,
    cfg_hero: [1, SUMMONER, STRANGER, 1101].map((id) => ({ id, type: id, name: `${id}`, model_id: id, radius: 0.5 })),
    cfg_mode: [1, SUMMONER, STRANGER, 1101].map((id) => ({ id, url: `model${id}.lh` })),
    cfg_general: [{ id: 57, value: 2 }],
  });
});

/** Advances time until `work` settles. Returns the elapsed milliseconds. */
async function lengthOf(work: Promise<unknown>): Promise<number> {
  let isOver = false;
  void work.then(() => {
    isOver = true;
  });
  // Lets work that is already done report itself before the clock is read. After that, time moves
  // in steps of 0.1 seconds, so the result can exceed the true length by up to one step.
  await pass(0);
  const start = timer.currTimer;
  while (!isOver) await pass(0.1);
  return timer.currTimer - start;
}

const fighterOf = (entity: Entity | undefined): FighterComp => entity![EAFCompType.Fighter]!;

test('a single boss revives after every death, and heroes revive after five seconds', async () => {
  const fight = new SingleBossBattle();
  const onHpShares = vi.fn();
  await whileRunning(fight.startFight(MAP, BOSS, onHpShares));
  expect(fight.isReady).toBe(true);
  const { ecsCtrl } = m;
  const [hero, mate] = ecsCtrl.getSelfTeam();
  // Gives both heroes time to walk from the starting point to their places.
  await pass(3);
  expect([placeOf(hero), placeOf(mate)], 'the last place is the leader’s').toEqual([
    [-12.5, 10.5],
    [-10.5, 10.5],
  ]);
  const boss = fight.bossEntity!;
  // Kills the boss directly. The next step of the loop has to bring it back, while both heroes
  // still appear in the HP report.
  RoleStateComp.setFighterDead(boss);
  await pass(0.2);
  expect([fighterOf(boss).isDead, onHpShares.mock.lastCall![0].size]).toEqual([false, 2]);

  for (const entity of [hero!, mate!]) {
    RoleStateComp.setFighterDead(entity);
    // Sent by hand, because the fight starts a hero's wait on this event.
    FighterComp.onFighterShowDead.dispatch(entity.id);
  }
  // 4.5 seconds is still within the wait of five; the further second below brings the total to 5.5
  // and passes it.
  await pass(4.5);
  expect([fighterOf(hero).isDead, onHpShares.mock.lastCall![0].size], 'nobody is left').toEqual([true, 0]);
  await pass(1);
  expect([fighterOf(hero).isDead, onHpShares.mock.lastCall![0].get(11)]).toEqual([false, 1]);

  expect(await lengthOf(fight.onBossDead())).toBeGreaterThanOrEqual(1500);
  // The boss stays dead this time, because `onBossDead` stops the loop before killing it.
  expect(fighterOf(boss).isDead).toBe(true);
  await fight.stopFight();
  expect([fight.isReady, ecsCtrl.getEnemys().length]).toEqual([false, 0]);
});

test('stopping a fight that is still starting waits for it, and never stops the next one', async () => {
  const fight = new SingleBossBattle();
  // The game loads a fight's map before it asks the server for the fight.
  await whileRunning(fetchMap(MAP));
  const starting = fight.startFight(MAP, BOSS);
  // From here on the start is past the point where it can be called off, so the stop has to wait
  // until the fight is set up.
  await vi.waitUntil(() => m.ecsCtrl.curMapId === MAP);
  const ended = fight.stopFight(500);
  await whileRunning(starting);
  expect(fight.isReady).toBe(true);
  await lengthOf(ended);
  expect(fight.isReady).toBe(false);

  await whileRunning(fight.startFight(MAP, BOSS));
  const late = fight.stopFight(500);
  // `startFight` ends the old fight before its first await, so the late stop finds no scene to
  // remember. The new fight has one, and the mismatch keeps it running after the 500 milliseconds.
  await whileRunning(fight.startFight(MAP, BOSS));
  await lengthOf(late);
  expect(fight.isReady).toBe(true);
  await fight.stopFight();
});

test('a fight that is stopped before it enters its map leaves the player where they are', async () => {
  const fight = new MutiPlayerBossBattle();
  const starting = fight.startFight(MAP, BOSS);
  // Player 7 is only cached here. The failed start must drop the cache, or the player would turn
  // up in the next fight.
  fight.onPlayerEnter([entry(7)]);
  const ended = fight.stopFight();
  await whileRunning(starting);
  await lengthOf(ended);
  expect([fight.isReady, m.ecsCtrl.curMapId]).toEqual([false, 0]);
  // The call-off must not outlast the start it was meant for, so the same object can start again.
  await whileRunning(fight.startFight(MAP, BOSS));
  expect([fight.isReady, m.ecsCtrl.curMapId, fight.otherPlayerMap.size]).toEqual([true, MAP, 0]);
  await fight.stopFight();
});

test('a late stop does not pause the world of the next map', async () => {
  const fight = new MutiPlayerBossBattle();
  await whileRunning(fight.startFight(MAP, BOSS));
  const late = fight.stopFight(5000);
  const scene = await whileRunning(m.ecsCtrl.onEnterBattleMap(FieldFightScene, MAP, false, []));
  // Watched only after the new map is entered, so that just the pauses caused by the late stop are
  // counted.
  const pauses = vi.spyOn(m.ecsCtrl.world.processer, 'pause');
  await lengthOf(late);
  expect([fight.isReady, pauses.mock.calls.length, m.ecsCtrl.getCurScene() === scene]).toEqual([false, 0, true]);
});

/**
 * `index` is the hero's place in the team, counted from 1. The maximum is fixed at 1000, so 750 HP
 * means a loss of a quarter.
 */
const hero = (index: number, hero_now_hp: number, hero_id = 1): Pt_HeroBaseInfo => ({
  id: index,
  hero_id,
  hero_name: '',
  hero_init_hp: 1000,
  hero_now_hp,
  index,
  hero_grade: 3,
  hero_image: null as never,
});
const record = (play_id: number, ...hero_info_list: Pt_HeroBaseInfo[]): Pt_RoleBaseInfo => ({
  play_id,
  nickname: `p${play_id}`,
  role_init_hp: 1000,
  role_now_hp: 1000,
  guild: 0,
  title: 0,
  military_lv: 1,
  enter_time: 0,
  hero_info_list,
});
const entry = (play_id: number) => ({ play_id, nickname: '', hero_id: 1, hero_grade: 1 });

test('other players join once the fight is ready, up to a limit, and leave when the server says so', async () => {
  const fight = new MutiPlayerBossBattle();
  // Covers three cases at once: 1 is the player's own id, 6 leaves before the fight is ready, and
  // 7 is announced twice but must appear once.
  fight.onPlayerEnter([entry(1), entry(6), entry(7), entry(7)]);
  fight.onPlayerExit(6);
  await whileRunning(fight.startFight(MAP, BOSS, true));
  expect([...fight.otherPlayerMap.keys()], 'not the player himself').toEqual([7]);
  // Other players' fighters join the player's camp, so they have to be taken out of the own team
  // again.
  expect(m.ecsCtrl.getSelfTeam()).toHaveLength(2);

  const own = record(1, hero(1, 1000), hero(2, 1000));
  // Player 7 is missing from this push and therefore leaves, while 8 is new and takes the second
  // and last slot.
  fight.onPlayerUpdate(own, new Map([[8, record(8, hero(1, 500))]]));
  expect([...fight.otherPlayerMap.keys()]).toEqual([8]);
  fight.onPlayerEnter([entry(9)]);
  expect(fight.otherPlayerMap.has(9), 'who left makes no room').toBe(false);
  await fight.stopFight();
  expect([fight.otherPlayerMap.size, fight.playerCount]).toEqual([0, 0]);
});

test('another player appears where nobody is about to stand, or with the most room', async () => {
  const fight = new MutiPlayerBossBattle();
  await whileRunning(fight.startFight(MAP, BOSS));
  // The heroes are still walking up to the boss.
  const { x, y } = m.ecsCtrl.getSelfTeam()[0]![EAFCompType.MotionCtrl]!.targetPos;
  // The first two points are at, or 0.3 away from, the place a hero is walking to. Only (5, 5) is
  // free, so the random choice has a single outcome.
  fight.otherBornPoints = [
    { x, y },
    { x: x + 0.3, y },
    { x: 5, y: 5 },
  ];
  fight.onPlayerEnter([entry(7)]);
  expect(placeOf(fight.otherPlayerMap.get(7))).toEqual([5, 5]);
  // Player 7 now stands at (5, 5), and 0.8 is less than two radii of 0.5, so neither point is
  // free. The second has more room: 0.8 against 0.
  fight.otherBornPoints = [
    { x: 5, y: 5 },
    { x: 5.8, y: 5 },
  ];
  fight.onPlayerEnter([entry(8)]);
  expect(placeOf(fight.otherPlayerMap.get(8))).toEqual([5.8, 5]);
  await fight.stopFight();
});

test('another player joins the attack only when the model has loaded', async () => {
  const fight = new MutiPlayerBossBattle();
  await whileRunning(fight.startFight(MAP, BOSS));
  // A load that does not finish keeps the model away for as long as the test needs. The class is
  // one the team does not use, so its model was not loaded with the map.
  const loads = vi.spyOn(m.yd3Mgr, 'loadD3').mockImplementation(() => new Promise<never>(() => {}));
  const steps = vi.spyOn(AutoFightAI, 'oneLocalRoundFight');
  fight.onPlayerEnter([{ ...entry(7), hero_id: STRANGER }]);
  // The fight filters out fighters without a model before this call, so its first argument shows
  // who takes part.
  const isActing = () => steps.mock.lastCall![0].includes(fight.otherPlayerMap.get(7)!);
  await pass(1);
  expect(isActing()).toBe(false);

  // Saves the held-back request before the mock is removed. The files are then loaded for real,
  // and the saved callback is called by hand to finish it.
  const [files, onLoaded] = loads.mock.lastCall!;
  loads.mockRestore();
  await whileRunning(new Promise<void>((resolve) => m.yd3Mgr.loadD3(files, resolve)));
  onLoaded?.();
  await pass(1);
  expect(isActing()).toBe(true);
  steps.mockRestore();
  await fight.stopFight();
});

test('the HP of the player’s heroes come from the server, and summons lose HP with their master', async () => {
  const fight = new MutiPlayerBossBattle();
  // The second start ends the first fight, which resets `svrUpdateHp`; the new value has to be set
  // after that.
  for (let i = 0; i < 2; i++) await whileRunning(fight.startFight(MAP, BOSS, true));
  expect(fight.svrUpdateHp, 'in a fight right after another, too').toBe(true);
  const { ecsCtrl } = m;
  const [leader, summoner] = ecsCtrl.getSelfTeam();
  const summon = ecsCtrl.createHeroFighter(1, ecsCtrlConfig(), ecsCtrl.world, 1)!;
  // Makes the summoner its master. Only team members with this master id share the summoner's
  // losses.
  fighterOf(summon).summonInfo(summoner!.id, 10_000);
  const hpOf = (entity: Entity | undefined) => fighterOf(entity).baseData.now_hp;
  // Brings both heroes to 1000 of 1000 HP, so that the next update is a loss of exactly a quarter
  // for the summoner.
  fight.onSelfTeamUpdate(record(1, hero(1, 1000), hero(2, 1000)));
  const before = hpOf(summon)!;
  const { hp = 0 } = fighterOf(summon).baseData;
  fight.onSelfTeamUpdate(record(1, hero(1, 0), hero(2, 750)));
  expect([hpOf(leader), fighterOf(leader).isDead, hpOf(summoner)]).toEqual([0, true, 750]);
  // The summon loses a quarter of its own maximum, rounded down: 100 for a maximum of 400.
  expect(before - hpOf(summon)!).toBe(Math.floor(hp / 4));
  // Lists only the leader. HP above zero for a dead hero means a revival.
  fight.onSelfTeamUpdate(record(1, hero(1, 400)));
  expect(fighterOf(leader).isDead).toBe(false);
  expect(leader![EAFCompType.RoleState]!.stateTypes).toContain(ROLE_STATE.FIGHT);
  await fight.stopFight();
});

const ecsCtrlConfig = () => ({
  isLeader: false,
  heroId: 99,
  title: '',
  clasId: 1,
  lvl: 1,
  campType: 1,
  fightPower: 0,
  rank: 0,
  attObj: { hp: 400, move_speed: 5 },
  skill_items: [],
  p_skill_items: [],
});
