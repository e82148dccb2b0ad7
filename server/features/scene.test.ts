/*
 * Runs a test server with several clients and checks what players on a shared map learn about each
 * other: arrivals, moves, departures, reconnections and the walks of bots. All but the last test
 * start from `twoInTheCity`. What one client does is mostly checked through the pushes that
 * another receives, and waiting for such a push also ensures that the server has handled the
 * message before the next step. The bot tests fire `second` by hand instead of waiting for real
 * time.
 */
import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { worldBosses } from '#content/features/fieldBosses';
import { second } from '#server/game/moments';
import { startTestServer, type TestClient } from '#server/testServer';
import { readTables } from '#src/config/tableSet';
import { ChatMsg, LoginMsg, SceneMsg } from '#src/proto';
import { placeOf, playersOn } from './scene';

const city = { map_id: 401001 };
const HUNTERS_CAMP = 406201;
/**
 * Sorted, because the order of the list depends on who entered the map first.
 */
const namesIn = async (client: TestClient) =>
  (await client.pushed(SceneMsg.players)).sence_roles.map(({ role_info }) => role_info?.nickname).sort();

async function twoInTheCity() {
  const server = await startTestServer();
  const ann = await server.enter('ann');
  const bob = await server.enter('bob');
  await ann.ask(SceneMsg.enter, city);
  await bob.ask(SceneMsg.enter, city);
  // An arrival is pushed only to the others on the map. Ann entered first, so the one she receives
  // tells her bob's id.
  const { uid } = (await ann.pushed(SceneMsg.move, ({ sence_role }) => sence_role !== null)).sence_role!;
  return { ...server, ann, bob, bobId: uid };
}

test('two players see each other arrive, move and leave', async () => {
  const { ann, bob, bobId } = await twoInTheCity();
  expect(await namesIn(bob)).toEqual(['ann', 'bob', '小满', '石头'].sort());

  // This cell is about 3.6 from the spawn point at (10, 10), within the arrival reach of 6, so it
  // counts as an ordinary step and is pushed as `pos`.
  bob.send(SceneMsg.move, { x: 8, y: 7 });
  const { pos } = await ann.pushed(SceneMsg.move, (push) => push.pos !== null);
  expect(pos).toMatchObject({ uid: bobId, x: 8, y: 7 });
  // Lies outside the map, so the server drops it. Because the leave message follows, its push
  // shows that this move has already been dealt with.
  bob.send(SceneMsg.move, { x: 99, y: 4 });
  bob.send(SceneMsg.leave, {});
  expect((await ann.pushed(SceneMsg.playerLeft)).uid).toBe(bobId);
  expect((await ann.pushed(SceneMsg.move)).pos, 'outside the map').toMatchObject({ x: 8 });
  expect(await bob.try(SceneMsg.enter, { map_id: 7 })).toBe(50);
});

test('newcomers stand beside the spawn point, clear of each other', async () => {
  const { enter, ann, bob } = await twoInTheCity();
  // What their clients report when the screen is touched.
  for (const client of [ann, bob]) client.send(SceneMsg.move, { x: 10, y: 10 });
  const carl = await enter('carl');
  await carl.ask(SceneMsg.enter, city);
  const { sence_roles } = await carl.pushed(SceneMsg.players);
  const newcomers = sence_roles.filter(({ role_info }) => ['ann', 'bob', 'carl'].includes(role_info!.nickname));
  // The spawn point counts as a place too, since each client draws its own player there. Ann and
  // bob reported exactly that cell, at distance 0 and before walking, so they must have kept their
  // arrival places.
  const places = [{ x: 10, y: 10 }, ...newcomers];
  for (const [i, { x, y }] of places.entries()) {
    // Comparing with earlier places only covers each pair once and never a place with itself.
    for (const other of places.slice(0, i)) expect(Math.hypot(x - other.x, y - other.y)).toBeGreaterThanOrEqual(2);
  }
});

test('a player who has walked can return to the spawn point', async () => {
  const { ann, bob, bobId } = await twoInTheCity();
  // About 9.2 from the spawn point, so beyond the arrival reach: bob leaves and reappears there,
  // marked as having walked. That mark is what makes the following report of the spawn point count
  // as a move.
  bob.send(SceneMsg.move, { x: 3, y: 4 });
  bob.send(SceneMsg.move, { x: 10, y: 10 });
  expect(await ann.pushed(SceneMsg.move, ({ pos }) => pos?.x === 10)).toMatchObject({ pos: { uid: bobId, y: 10 } });
});

test('after a lost connection the player continues at the same place', async () => {
  const { ann, bob, bobId, enter } = await twoInTheCity();
  bob.send(SceneMsg.move, { x: 8, y: 7 });
  // The move must have been handled before the connection is cut, or the old cell would be
  // remembered.
  await ann.pushed(SceneMsg.move, ({ pos }) => pos !== null);
  bob.socket.terminate();
  await ann.pushed(SceneMsg.playerLeft);
  // Only logs in, without entering the map. The login itself restores the place, because the
  // connection was lost there.
  const again = await enter('bob');
  const { sence_roles } = await again.pushed(SceneMsg.players);
  expect(sence_roles.find(({ uid }) => uid === bobId)).toMatchObject({ x: 8, y: 7 });
});

test('a player who enters again stands beside the spawn point, unless the client reports another place', async () => {
  const { ann, bob, bobId } = await twoInTheCity();
  bob.send(SceneMsg.move, { x: 3, y: 4 });
  // Leaving on purpose doesn't mark the player as cut off, so the next arrival gets a fresh place
  // instead of (3, 4).
  bob.send(SceneMsg.leave, {});
  await ann.pushed(SceneMsg.playerLeft);
  await bob.ask(SceneMsg.enter, city);
  const arrived = (await ann.pushed(SceneMsg.move, ({ sence_role }) => sence_role !== null)).sence_role!;
  // The candidate cells form a square whose corners are about 8.5 away, but the nearest free one
  // is taken.
  expect(Math.hypot(arrived.x - 10, arrived.y - 10)).toBeLessThanOrEqual(6);
  bob.send(SceneMsg.move, { x: 2, y: 3 });
  // At about 10.6 from the spawn point the report puts bob there at once, so ann gets a whole
  // `sence_role` and not a `pos`.
  const put = await ann.pushed(SceneMsg.move, ({ sence_role }) => sence_role?.x === 2);
  expect(put.sence_role).toMatchObject({ uid: bobId, y: 3 });
});

test('the bots of the city walk about, keep away from the starting point and greet each newcomer once', async () => {
  const { ann, game, clock } = await twoInTheCity();
  const world = game.worlds.get(1)!;
  const people = playersOn(world, city.map_id).filter(({ nickname }) => ['小满', '石头'].includes(nickname));
  for (let i = 0; i < 5; i++) {
    // Places are read anew in each round, since a step replaces the `Place` object. The first
    // round checks where the bots start.
    for (const { x, y } of people.map((player) => placeOf(player)!)) {
      expect(Math.hypot(x - 10, y - 10)).toBeGreaterThanOrEqual(4);
    }
    clock.now += 5000;
    second.happen(world);
  }
  // The answer to this request comes after the earlier pushes, so `received` is complete when it
  // is read below.
  await ann.ask(LoginMsg.HeartBeatProto, {});
  const greetings = ann.received
    .filter(({ id }) => id === ChatMsg.ListenChatProto)
    .map(({ body }) => JSON.stringify(body));
  // An exact count, so a greeting repeated in a later round would fail the test.
  expect(greetings.filter((text) => text.includes('欢迎'))).toHaveLength(2);
  expect((await ann.pushed(SceneMsg.move, ({ pos }) => pos !== null)).pos).toMatchObject({ x: expect.any(Number) });
});

test('bots in a boss camp keep their distance from the bosses and from each other', async () => {
  const read = (path: string) => JSON.parse(readFileSync(`public/${path}`, 'utf8'));
  const maps = (id: number) => read(`map/map_${id}.json`);
  // Uses the real tables and maps, because the bosses' cells come from the map's `itemData`.
  const { enter, game } = await startTestServer({}, { tables: readTables(read('cfgs/jsonData.json')), maps });
  await enter('ann');
  const world = game.worlds.get(1)!;
  const { itemData } = game.maps(HUNTERS_CAMP)!;
  const bosses = worldBosses.flatMap(({ monster }) => itemData[monster]!);
  for (let i = 0; i < 20; i++) {
    // Ann has logged in but not entered this map, so the two places belong to bots.
    const [one, other] = playersOn(world, HUNTERS_CAMP).map((player) => placeOf(player)!);
    for (const { x, y } of [...bosses, other!]) expect(Math.hypot(x - one!.x, y - one!.y)).toBeGreaterThanOrEqual(4);
    second.happen(world);
  }
});
