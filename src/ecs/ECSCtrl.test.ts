/*
 * Checks how the player gets from map to map, and how the leader is exchanged, against a
 * controller whose server answers are set by the test. `beforeEach` opens a new game, a test sets
 * `entry` or `team` on the server, starts one or more ways into maps, and then compares the
 * messages sent, the result and what is shown. A shared map entry ends with true when the map was
 * entered, false when the player stays where he was, and undefined when another way took its
 * place. Ways that must overlap are started without awaiting them and awaited together at the end.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { BaseShowScene } from '#src/d3/scene/BaseShowScene';
import { settle } from '#src/d3/testD3';
import { RECONNECTED_EVENT } from '#src/framework/events/playerEvents';
import { SceneMsg, StageMsg } from '#src/proto';
import { EAFCompType } from './core';
import type { ECSCtrl } from './ECSCtrl';
import { giveNode, openCtrl, placeOf, run, warHero, whileRunning } from './testCtrl';

const CITY = 401001;
const CAMP = 411001;
/** Its scene file is missing. */
const BROKEN = 411002;

let game: Awaited<ReturnType<typeof openCtrl>>;
let ctrl: ECSCtrl;

beforeEach(async () => {
  game = await openCtrl();
  ({ ctrl } = game);
});

/**
 * The optional second argument is passed on as `skipLeaveNotice`. With true, no `SceneMsg.leave`
 * goes out before the entry.
 */
const enter = (mapId: number, ...rest: [skip?: boolean]) => whileRunning(ctrl.onEnterSafeMap(mapId, ...rest));
/**
 * Empties the list of sent messages while reading it, so each call returns just what was sent
 * since the previous one. Some tests call it only to discard the messages of their setup.
 */
const sentIds = () => game.server.sent.splice(0).map(([id]) => id);
/**
 * The default is evaluated on each call, so `isShown()` looks at the leader of that moment, even
 * after an exchange. A missing leader counts as not shown.
 */
const isShown = (entity = ctrl.getLeader()) => !!entity?.[EAFCompType.ModelShowComp]?.canShow;

test('a player who returns to a shared map finds the same NPCs and the last position', async () => {
  expect(await enter(CITY)).toBe(true);
  expect(sentIds()).toEqual([SceneMsg.leave, StageMsg.getWarHeroAtt, SceneMsg.enter]);
  expect([ctrl.curMapId, ctrl.isInMutiSafeMap, ctrl.canClickMove]).toEqual([CITY, true, true]);
  const leader = ctrl.getLeader()!;
  expect(placeOf(leader)).toEqual([-20.5, 20.5]);
  expect(leader[EAFCompType.Transform]!.height).toBeCloseTo(0.5);
  const [guide] = ctrl.getCurMapNpcMap()!.get(44101)!;
  expect(guide![EAFCompType.Transform]).toMatchObject({ x: -24.5, y: 20.5, rotation: 270 });
  expect([isShown(leader), isShown(guide)]).toEqual([true, true]);
  // Entering the map on which the player already stands is answered with false and sends nothing.
  expect([await enter(CITY), sentIds()]).toEqual([false, []]);

  // The count is compared again after the return to the city. A second set of NPCs or a second
  // leader would raise it.
  const figures = ctrl.world.getEntityCount();
  leader[EAFCompType.Transform]!.x = -30;
  expect(await enter(CAMP, true)).toBe(true);
  expect(sentIds()).toEqual([SceneMsg.enter]);
  expect([placeOf(leader), isShown(guide)]).toEqual([[-5.5, 5.5], false]);

  // The remembered position has to be handed over as the born position. Only x was changed above,
  // so the leader must stand at -30, 20.5 again.
  await whileRunning(ctrl.onEnterSafeMap(CITY, false, null, ctrl.getLastSafePos(CITY)));
  expect([ctrl.getLeader(), placeOf(leader)]).toEqual([leader, [-30, 20.5]]);
  expect([ctrl.getCurMapNpcMap()!.get(44101)![0], isShown(guide)]).toEqual([guide, true]);
  expect(ctrl.world.getEntityCount()).toBe(figures);
});

test('the scene of a map is kept until the player returns', async () => {
  await enter(CITY);
  const scene = m.yd3Mgr.getD3Scene();
  await enter(CAMP);
  // The city scene has left the stage but still exists, which is why the next entry can return the
  // same object.
  expect([m.yd3Mgr.getD3Scene() === scene, scene!.node.displayedInStage]).toEqual([false, false]);
  await enter(CITY);
  expect(m.yd3Mgr.getD3Scene()).toBe(scene);
});

test('a refused entry or a missing map leaves the player on the current map', async () => {
  await enter(CITY);
  sentIds();
  // With this answer the server refuses the entry. The login test below sets 1 to have it
  // accepted.
  game.server.entry = 2300;
  expect(await enter(CAMP)).toBe(false);
  // The leave notice has already gone out when the refusal arrives, so the city must be entered
  // again and the position repeated. World x is the negated map column: the leader at -20.5, 20.5
  // is reported as cell 20, 20.
  expect(game.server.sent.splice(0), 'the others see the player again').toEqual([
    [SceneMsg.leave, {}],
    [SceneMsg.enter, { map_id: CAMP }],
    [SceneMsg.enter, { map_id: CITY }],
    [SceneMsg.move, { x: 20, y: 20 }],
  ]);
  // Map 5 does not exist. The two kinds of entry report this differently, with false for a shared
  // map and null for a fight.
  expect(await enter(5)).toBe(false);
  expect(await ctrl.onEnterBattleMap(BaseShowScene, 5)).toBeNull();
  expect([ctrl.curMapId, ctrl.isInMutiSafeMap, isShown()]).toEqual([CITY, true, true]);
  // The last wait call must be the one that hides, or the waiting display would stay over the map.
  expect(game.waits.at(-1)).toBe('hide');
});

// `entries` lists the maps asked for. Only the way home is asked for a second time after the
// login; the camp is given up with false, and during a reconnect the way ends without a result.
test.each([
  { name: 'home', mapId: CITY, isReconnect: false, outcome: true, entries: [CITY, CITY] },
  { name: 'into a camp', mapId: CAMP, isReconnect: false, outcome: false, entries: [CAMP] },
  { name: 'home, while a fight runs', mapId: CITY, isReconnect: true, outcome: undefined, entries: [CITY] },
])('a way $name that a login refuses', async ({ mapId, isReconnect, outcome, entries }) => {
  Object.assign(m.YMain, { isLoggingIn: true, isReconnect });
  game.server.entry = 4;
  const way = ctrl.onEnterSafeMap(mapId);
  // The refusal has to arrive while `isLoggingIn` is still true. Clearing the flag or accepting
  // entries before this point would test an ordinary entry instead.
  await settle();
  Object.assign(m.YMain, { isLoggingIn: false });
  game.server.entry = 1;
  m.gEventMgr.event(RECONNECTED_EVENT);
  expect(await whileRunning(way)).toBe(outcome);
  const asked = game.server.sent.filter(([id]) => id === SceneMsg.enter);
  expect(asked).toEqual(entries.map((map_id) => [SceneMsg.enter, { map_id }]));
});

// The rows hold functions because the table is built before `beforeEach` assigns `ctrl`.
test.each([
  ['shared map', () => ctrl.onEnterSafeMap(BROKEN), false],
  ['fight', () => ctrl.onEnterBattleMap(BaseShowScene, BROKEN), null],
])('a %s whose scene fails to load leaves the player on the current map', async (_, go, outcome) => {
  await enter(CITY);
  sentIds();
  expect(await whileRunning<unknown>(go())).toBe(outcome);
  // The empty message list shows that the scene is loaded before the server is told anything, so a
  // failed load needs no return message.
  expect([ctrl.curMapId, ctrl.isInSafeMap, isShown(), sentIds()]).toEqual([CITY, true, true, []]);
});

test('a fight that starts while a map is entered cancels the entry', async () => {
  const city = ctrl.onEnterSafeMap(CITY);
  // `isInSafeMap` turns true before the entry has finished, so the fight starts in the middle of
  // it.
  await vi.waitUntil(() => ctrl.isInSafeMap);
  const fight = ctrl.onEnterBattleMap(BaseShowScene, CAMP);
  expect(await whileRunning(Promise.all([city, fight]))).toEqual([undefined, expect.any(BaseShowScene)]);
  expect([ctrl.curMapId, ctrl.isInSafeMap, ctrl.canClickMove, isShown()]).toEqual([CAMP, false, false, false]);
});

test('the way to the city cancels a fight that is about to begin', async () => {
  const stopAllFieldFight = vi.fn();
  Object.assign(m.battle_m, { isFightBeginning: true, hide: vi.fn(), stopAllFieldFight });
  expect(await enter(CITY)).toBe(true);
  expect(stopAllFieldFight).toHaveBeenCalledOnce();
});

test.each([
  ['while the files of the map load', (start: () => void) => start()],
  [
    'while the screen is covered',
    (start: () => void) => Object.assign(m.YMain, { showChangeWait: async () => start() }),
  ],
])('a map entry that a fight cancels %s is not sent to the server', async (_, cancel) => {
  // Assigned inside the callback, which in the second case runs during the entry. The array below
  // therefore awaits `city` first and reads `fight` afterwards.
  let fight: Promise<unknown> | undefined;
  const city = ctrl.onEnterSafeMap(CITY);
  cancel(() => {
    fight = ctrl.onEnterBattleMap(BaseShowScene, CAMP);
  });
  expect([await whileRunning(city), await whileRunning(fight!)]).toEqual([undefined, expect.any(BaseShowScene)]);
  expect(sentIds()).not.toContain(SceneMsg.enter);
});

// The two rows interrupt the first entry at different depths: while the wait for the server is
// displayed, and after the map already counts as entered.
test.each([
  ['waits for the server', () => vi.waitUntil(() => game.waits.length > 0)],
  ['loads its scene', () => vi.waitUntil(() => ctrl.isInSafeMap)],
])('a second entry replaces the first one while it %s', async (_, reach) => {
  const first = ctrl.onEnterSafeMap(CITY);
  await reach();
  const second = ctrl.onEnterSafeMap(CITY);
  expect(await whileRunning(Promise.all([first, second]))).toEqual([undefined, true]);
  // A late leave notice from the replaced entry would come after this one and take the player off
  // the map on the server.
  expect(sentIds().at(-1), 'the server has the player on the map').toBe(SceneMsg.enter);
  expect([ctrl.curMapId, ctrl.isInMutiSafeMap, isShown()]).toEqual([CITY, true, true]);
});

test('a player who goes elsewhere while a map loads can come back', async () => {
  const first = ctrl.onEnterSafeMap(CITY);
  await vi.waitUntil(() => ctrl.isInSafeMap);
  // Going elsewhere must make the city stop being the current map. Otherwise the second entry
  // would be answered with false, as for a map on which the player already stands.
  ctrl.onEnterOtherMap(CAMP);
  const second = ctrl.onEnterSafeMap(CITY);
  expect(await whileRunning(Promise.all([first, second]))).toEqual([undefined, true]);
  expect([ctrl.curMapId, ctrl.isInMutiSafeMap, isShown()]).toEqual([CITY, true, true]);
});

test('a single-player map is entered without asking the server', async () => {
  expect(await whileRunning(ctrl.onEnterSingleMap(CAMP, { x: -8, y: 9 }))).toBe(true);
  expect(sentIds()).toEqual([SceneMsg.leave, StageMsg.getWarHeroAtt]);
  // The given position is used as it is, without moving it to the middle of a cell. The map counts
  // as safe but not as shared.
  expect([ctrl.isInSafeMap, ctrl.isInMutiSafeMap, placeOf(ctrl.getLeader())]).toEqual([true, false, [-8, 9]]);
});

test('a new first hero replaces the leader at the same position', async () => {
  await enter(CITY);
  const before = giveNode(ctrl.getLeader());
  before[EAFCompType.Transform]!.x = -33;
  game.server.team = [warHero(13, 3)];
  await whileRunning(ctrl.updateLeader());
  expect([ctrl.getLeader() === before, placeOf(ctrl.getLeader())]).toEqual([false, [-33, 20.5]]);
  expect(ctrl.getLeader()![EAFCompType.RoleInfoComp]!.clasId).toBe(3);
});

test('a leader who is exchanged twice before the new model has loaded stands where the first one stood', async () => {
  await enter(CITY);
  const transform = ctrl.getLeader()![EAFCompType.Transform]!;
  Object.assign(transform, { x: -33, rotation: 40 });
  const exchange = (heroId: number, classId: number) => {
    game.server.team = [warHero(heroId, classId)];
    return ctrl.updateLeader();
  };
  const first = exchange(13, 3);
  // Lets the first exchange begin before the second one replaces the team, so that two exchanges
  // really overlap.
  await Promise.resolve();
  await whileRunning(Promise.all([first, exchange(12, 2)]));
  const leader = ctrl.getLeader();
  // The second exchange must take position and rotation from the original leader, although the
  // figure between them was not finished. The class shows that the later team wins.
  expect([placeOf(leader), leader![EAFCompType.Transform]!.rotation, isShown()]).toEqual([[-33, 20.5], 40, true]);
  expect(leader![EAFCompType.RoleInfoComp]!.clasId).toBe(2);
});

test('a new first hero rides the mount that the server has sent before', async () => {
  await enter(CITY);
  const role_info = { hero_id: 3, ride_id: 77, pet: 5 };
  // The server sends mount and pet while the old leader still stands. They have to be remembered
  // and put on the new one.
  game.server.push(SceneMsg.players, { sence_roles: [{ uid: m.YMain.plyId, role_info }] });
  game.server.team = [warHero(13, 3)];
  await whileRunning(ctrl.updateLeader());
  expect(ctrl.getLeader()![EAFCompType.RoleInfoComp]!.info).toMatchObject({ mountId: 77, petId: 5 });
});

test('an account without heroes has no leader', async () => {
  game.server.team = [];
  expect(await enter(CITY)).toBe(true);
  expect(ctrl.getLeader()).toBeUndefined();
  // Without a leader, a move order and the following frames must simply pass. The test fails if
  // either throws.
  ctrl.moveTo({ x: -5, y: 5 });
  run(0.1);
});
