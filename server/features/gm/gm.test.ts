/*
 * Tests the GM commands through real sockets, from the right to use them to their effect on the
 * player and the clock. Each test starts its own server through `start`, logs in as one account
 * and takes the matching Player from world 1, so that replies and server state can be compared.
 */
import { once } from 'node:events';
import { expect, test } from 'vitest';
import { WebSocket } from 'ws';
import { bagOf } from '#server/features/bag/stores';
import { isFunctionOpen } from '#server/features/functions';
import { heroesOf } from '#server/features/heroes/Hero';
import { readContent } from '#server/game/content';
import { Code } from '#server/game/Refusal';
import { TestClient } from '#server/TestClient';
import { startTestServer } from '#server/testServer';
import { gmOrderOf } from '#src/config/gmLine';
import { GmMsg } from '#src/proto';

const pack = readContent('public');

/**
 * Spreading the pack into a new object lets each server have its own `allowsGm` while the content
 * is read just once.
 */
async function start(allowsGm = true) {
  const server = await startTestServer({}, { ...pack, allowsGm });
  const client = await server.enter('ann');
  return { server, client, player: server.game.worlds.get(1)!.playerOfAccount('ann')! };
}

// The first case sends the word "undefined", which would match a key that was never set if both
// were compared as text.
test.each([
  ['the server was started without the option', false, '?gm=undefined'],
  ['the client has no key', true, ''],
  ['the client has another key', true, '?gm=1'],
])('commands are refused when %s', async (_, allowsGm, query) => {
  const { server, player } = await start(allowsGm);
  // A socket opened by hand is needed here because the key travels in the query of the address.
  const socket = new WebSocket(`ws://127.0.0.1:${server.port}/${query}`);
  await once(socket, 'open');
  const client = new TestClient(socket);
  await client.login('ann');
  // GMTravel answers with a plain false, while the other two messages are refused with a code.
  expect((await client.ask(GmMsg.GMTravel, { id: 1 })).res).toBe(false);
  expect(await client.try(GmMsg.GMProto, gmOrderOf('develop'))).toBe(Code.badCommand);
  expect(await client.try(GmMsg.GMLoadInfo, { id: 1 })).toBe(Code.badCommand);
  // A develop command that had run in spite of the refusal would have recruited more heroes.
  expect(heroesOf(player)).toHaveLength(1);
});

test('unknown commands, unknown ids and counts out of range are refused', async () => {
  const { client } = await start();
  // "constructor" is a name that every plain object inherits, so it would be found if the commands
  // were looked up in one.
  const lines = ['constructor', 'get_item 999 1', 'get_item 200102 -1', 'get_item 200102 99999999999', 'get_gene 1 1'];
  for (const line of [...lines, 'set_level 101', 'add_hero 1101', 'pass_stage 9999', 'pass_time -1']) {
    expect(await client.try(GmMsg.GMProto, gmOrderOf(line)), line).toBe(Code.badCommand);
  }
});

test('the developed player has five heroes and every function that can be reached', async () => {
  const { server, client, player } = await start();
  await client.gm('develop');
  const nano = bagOf(player).count(200102);
  await client.gm('develop');
  // The second run adds only what is missing from the wanted amounts, so the count must not grow.
  expect(bagOf(player).count(200102)).toBe(nano);
  expect(heroesOf(player).map(({ level }) => level)).toEqual([60, 60, 60, 60, 60]);
  const closed = [...pack.tables.cfg_functionopen.rows.values()].filter(
    ({ id, lvl_num, time }) => !time && lvl_num?.[1] !== 100 && !isFunctionOpen(player, id),
  );
  expect(closed).toEqual([]);
  expect(server.log).not.toHaveBeenCalled();
});

test('pass_time moves the clock of the whole server', async () => {
  const { server, client } = await start();
  await client.gm('pass_time 1 30');
  // Subtracting the test's own clock leaves the shift alone: one day and 30 minutes in
  // milliseconds.
  expect(server.game.now() - server.clock.now).toBe(86_400_000 + 1_800_000);
});
