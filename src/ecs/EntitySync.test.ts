/*
 * Checks that the messages of the server about other players become figures on the map, including
 * messages that come too early, too late or from too far away. The tests push player lists, moves
 * and departures, let some frames run, and then look up the figure by its uid. Whether a figure is
 * shown depends on its distance from the leader, on the settings and on whether the player has
 * left; a hidden figure may still exist and be used again.
 */
import { beforeEach, expect, test } from 'vitest';
import { setManagers } from '#src/framework/testManagers';
import { type Id, SceneMsg } from '#src/proto';
import { EAFCompType, type Entity, MovementSystem } from './core';
import type { ECSCtrl } from './ECSCtrl';
import { giveNode, openCtrl, placeOf, run, whileRunning } from './testCtrl';

/**
 * The uid of the player himself. A role with this uid updates the leader and gets no figure of its
 * own.
 */
const ME = 1;

let game: Awaited<ReturnType<typeof openCtrl>>;
let ctrl: ECSCtrl;

beforeEach(async () => {
  game = await openCtrl();
  ({ ctrl } = game);
});

const enter = () => whileRunning(ctrl.onEnterSafeMap(401001));
/**
 * `x` and `y` are a map column and row as the server sends them. `more` replaces values inside
 * `role_info` only.
 */
const role = (uid: Id, x: number, y: number, more = {}) => ({
  uid,
  x,
  y,
  role_info: { nickname: `player ${uid}`, hero_id: 2, hero_lv: 5, move_speed: 5, title_id: 7, ride_id: 0, ...more },
});
const showAll = (...sence_roles: ReturnType<typeof role>[]) => game.server.push(SceneMsg.players, { sence_roles });

/**
 * Leaves out the leader, because his info may carry a uid too. Hidden figures are found as well,
 * so being found does not mean being shown.
 */
function figureOf(uid: Id): Entity | undefined {
  return [...ctrl.world.entities.values()].find(
    (entity) => entity[EAFCompType.RoleInfoComp]?.info.uid === uid && entity !== ctrl.getLeader(),
  );
}
const isShown = (uid: Id) => !!figureOf(uid)?.[EAFCompType.ModelShowComp]?.canShow;

test('other players appear, walk, leave and come back as the same figures', async () => {
  await enter();
  showAll(role(ME, 20, 20, { ride_id: 33 }), role(5, 22, 20));
  const other = giveNode(figureOf(5));
  expect(placeOf(other)).toEqual([-22, 20]);
  expect(other[EAFCompType.RoleInfoComp]!.info).toMatchObject({ nickName: 'player 5', title: 'title/7.png', lvl: 5 });
  expect([figureOf(ME), ctrl.getLeader()![EAFCompType.RoleInfoComp]!.info.mountId]).toEqual([undefined, 33]);

  // A move leads to the middle of the cell: 24, 22 becomes -24.5, 22.5. From -22, 20 that is about
  // 3.5 units, which a speed of 5 covers in the time that runs here.
  game.server.push(SceneMsg.move, { pos: { uid: 5, x: 24, y: 22 } });
  run(1);
  expect(placeOf(other)).toEqual([-24.5, 22.5]);

  // A departure with the player's own uid must not hide the leader.
  game.server.push(SceneMsg.playerLeft, { uid: ME });
  game.server.push(SceneMsg.playerLeft, { uid: 5 });
  expect([isShown(5), ctrl.getLeader()![EAFCompType.ModelShowComp]!.canShow]).toEqual([false, true]);
  // A message with a role and no `pos` is an arrival. The figure is put directly at -21, 21 and
  // does not walk there.
  game.server.push(SceneMsg.move, { pos: null, sence_role: role(5, 21, 21) });
  expect([figureOf(5), isShown(5), placeOf(other)]).toEqual([other, true, [-21, 21]]);
});

test('a busy map keeps only the figures of its latest visitors', async () => {
  await enter();
  // All 200 visitors leave at once. Without a limit their hidden figures would pile up; the
  // earliest are removed, and such a visitor gets a new figure on return.
  for (let uid = 100; uid < 300; uid++) {
    game.server.push(SceneMsg.move, { pos: null, sence_role: role(uid, 21, 21) });
    game.server.push(SceneMsg.playerLeft, { uid });
  }
  expect([figureOf(100), figureOf(299)]).toEqual([undefined, expect.anything()]);
  expect(ctrl.world.entities.size).toBeLessThan(100);
  game.server.push(SceneMsg.move, { pos: null, sence_role: role(100, 21, 21) });
  expect(isShown(100)).toBe(true);
});

test.each([
  { x: 30, shown: true },
  { x: 31, shown: false },
  { x: 11, shown: true },
  { x: 10, shown: false },
])('another player at column $x is shown: $shown', async ({ x, shown }) => {
  await enter();
  showAll(role(5, 20, 20));
  game.server.push(SceneMsg.move, { pos: null, sence_role: role(5, x, 20) });
  expect(isShown(5)).toBe(shown);
});

test('players who were hidden by the settings reappear when the setting is switched off', async () => {
  await enter();
  showAll(role(5, 20, 20));
  const setting_m = { screenPlayer: true };
  setManagers({ setting_m });
  ctrl.refreshEntity();
  expect(isShown(5)).toBe(false);
  setting_m.screenPlayer = false;
  ctrl.refreshEntity();
  expect(isShown(5)).toBe(true);
});

test('whoever moves, arrives or leaves while the map is loading is shown there', async () => {
  await enter();
  // Not awaited yet, so the messages below arrive while the new map is loading.
  const next = ctrl.onEnterSafeMap(411001);
  showAll(role(5, 6, 5), role(6, 7, 5));
  game.server.push(SceneMsg.move, { pos: null, sence_role: role(7, 8, 5) });
  game.server.push(SceneMsg.move, { pos: { uid: 7, x: 8, y: 9 } });
  game.server.push(SceneMsg.playerLeft, { uid: 6 });
  await whileRunning(next);
  expect([5, 6, 7].map(isShown)).toEqual([true, false, true]);
  // The move of player 7 came before he had a figure, so it changes his starting place: -8, 9
  // exactly, not the middle of the cell.
  expect(placeOf(figureOf(7)!)).toEqual([-8, 9]);
});

test('a player who was too far away to be shown appears on coming closer', async () => {
  await enter();
  showAll(role(5, 20, 20));
  game.server.push(SceneMsg.move, { pos: null, sence_role: role(5, 40, 20) });
  expect(isShown(5)).toBe(false);
  // A plain move carries no looks, so the figure must be shown from what is already known. Column
  // 25 is 4.5 from the leader.
  game.server.push(SceneMsg.move, { pos: { uid: 5, x: 25, y: 20 } });
  expect(isShown(5)).toBe(true);
});

test('whoever changes his looks far away is there when the leader comes near, unless he has left or is hidden', async () => {
  await enter();
  // Sends new looks from column 32, which is 11.5 from the leader at -20.5 and so out of sight.
  const isNear = (uid: Id, ride_id = 33) =>
    game.server.push(SceneMsg.move, { pos: null, sence_role: role(uid, 32, 20, { ride_id }) });
  showAll(role(5, 32, 20), role(6, 32, 20));
  isNear(5);
  isNear(6);
  expect([5, 6].map(isShown)).toEqual([false, false]);
  game.server.push(SceneMsg.playerLeft, { uid: 6 });
  run(0.2);
  expect([5, 6].map(isShown), 'still far away').toEqual([false, false]);
  const setting_m = { screenPlayer: true };
  setManagers({ setting_m });
  // Moves the leader at once, without walking. Column 32 is now 7 away, so distance no longer
  // hides anyone and only the setting does.
  MovementSystem.resetEntityMotionAndTrans(ctrl.getLeader()!, { x: -25, y: 20 });
  run(0.2);
  expect([5, 6].map(isShown), 'hidden by the settings').toEqual([false, false]);
  setting_m.screenPlayer = false;
  // `refreshEntity` is not called here: the running frames must notice by themselves that player 5
  // may be shown. Player 6 has left and must stay away.
  run(0.2);
  expect([5, 6].map(isShown)).toEqual([true, false]);
  expect(figureOf(5)![EAFCompType.RoleInfoComp]!.info.mountId).toBe(33);
});

test('a player list that arrives early is shown once its map has loaded, and not on other maps', async () => {
  await enter();
  const shown: boolean[] = [];
  const showChangeWait = async () => {
    // Runs during the change of maps, before the new one has loaded. The list must be kept and not
    // shown on the old map.
    showAll(role(5, 6, 5));
    shown.push(isShown(5));
  };
  Object.assign(m.YMain, { showChangeWait });
  await whileRunning(ctrl.onEnterSafeMap(411001));
  expect([...shown, isShown(5)]).toEqual([false, true]);
  ctrl.onEnterOtherMap(411002);
  expect(isShown(5)).toBe(false);
});
