/*
 * Puts load on the game socket and checks that one client can neither starve the others nor lose
 * its own requests. The tests cover floods of frames, a close right behind queued work, the pace
 * of moves, and clients that stop reading. A heartbeat often serves as a marker: a connection's
 * frames are handled in order, so its reply proves that what was sent before it is done.
 */
import { range } from 'es-toolkit';
import { expect, test, vi } from 'vitest';
import { sendMail } from '#server/features/mails';
import { handlerOf } from '#server/game/handlers';
import type { Player } from '#server/game/Player';
import { startTestServer } from '#server/testServer';
import { ChatMsg, LoginMsg, MailMsg, type Replies, SceneMsg } from '#src/proto';
import { Session } from './Session';

const FLOOD = 3000;
const UNKNOWN = 99;
/** More than the buffers of the system hold. */
const MANY_BYTES = 16 << 20;

/**
 * Runs the list handler directly on the player, so the count is available even while the client's
 * own connection is stalled.
 */
const mailCount = (player: Player): number => {
  const list = handlerOf(MailMsg.CS_GET_MAIL_LIST_INFO)!.run(player, {}) as Partial<
    Replies[MailMsg.CS_GET_MAIL_LIST_INFO]
  >;
  return list.total_count!;
};

test('another client is answered before everything that a flood has brought at once', async () => {
  const { enter, connect, log } = await startTestServer();
  const [flooder, other] = [await connect(), await enter('ben')];
  log.mockClear();
  // Each frame with an unknown id logs one line when it is handled, so the number of log calls
  // shows how far the flood has got.
  for (const _ of range(FLOOD)) flooder.sendRaw(UNKNOWN, 1, new Uint8Array());
  for (const _ of range(3)) await other.ask(LoginMsg.HeartBeatProto, {});
  expect(log.mock.calls.length).toBeLessThan(FLOOD / 2);
  // This waits behind the whole flood in the same inbox, so its reply means that all 3000 frames
  // were handled.
  await flooder.ask(LoginMsg.HeartBeatProto, {});
  expect(log, 'nothing was dropped').toHaveBeenCalledTimes(FLOOD);
});

test('what arrives right before the end of a connection is still done', async () => {
  const { enter, game, log } = await startTestServer();
  const client = await enter('ann');
  const player = game.worlds.get(1)!.playerOfAccount('ann')!;
  sendMail(player, { content: ['x'] });
  const { mail_list, total_count } = await client.ask(MailMsg.CS_GET_MAIL_LIST_INFO, {});
  const { id: mail_id } = mail_list.at(-1)!;
  log.mockClear();
  for (const _ of range(100)) client.sendRaw(UNKNOWN, 1, new Uint8Array());
  void client.ask(MailMsg.CS_DELETE_SINGLE_EMAIL, { mail_id });
  client.socket.close();
  // The player goes offline through a `leave` that is queued behind the received frames, so by
  // then the delete has run, too.
  await vi.waitFor(() => expect(game.worlds.get(1)!.online).toEqual([]));
  expect(log).toHaveBeenCalledTimes(100);
  expect(mailCount(player)).toBe(total_count - 1);
});

test('a player who moves without pause is slowed down, also on a new connection', async () => {
  const { enter } = await startTestServer();
  const [ann, ben] = [await enter('ann'), await enter('ben')];
  for (const client of [ann, ben]) await client.ask(SceneMsg.enter, { map_id: 401001 });
  const heard = () => ben.received.filter(({ id }) => id === SceneMsg.move).length;
  // The x value alternates between 9 and 10, so that each step differs from the one before.
  const walk = (client: typeof ann, steps: number) => {
    for (const step of range(steps)) client.send(SceneMsg.move, { x: 9 + (step % 2), y: 9 });
    return client.ask(LoginMsg.HeartBeatProto, {});
  };
  // Uses up the steps that may come in a row. The pace is counted by player and not by connection,
  // so the new login below starts out slowed.
  await walk(ann, 300);
  const again = await enter('ann');
  await again.ask(SceneMsg.enter, { map_id: 401001 });
  const [before, start] = [heard(), performance.now()];
  await walk(again, 50);
  await ben.ask(LoginMsg.HeartBeatProto, {});
  expect(heard() - before).toBeGreaterThan(40);
  // 50 steps at 20 ms each take about 1000 ms; 900 leaves some tolerance.
  expect(performance.now() - start).toBeGreaterThan(900);
});

test('while a client does not read, its requests wait, and nothing piles up. Later it gets every reply', async () => {
  const { enter, game } = await startTestServer();
  const client = await enter('ann');
  const player = game.worlds.get(1)!.playerOfAccount('ann')!;
  const content = ['x'.repeat(50_000)];
  sendMail(player, { content });
  const { mail_list, total_count } = await client.ask(MailMsg.CS_GET_MAIL_LIST_INFO, {});
  const { id: mail_id } = mail_list.at(-1)!;
  client.socket.pause();
  // About 335 replies of 50,000 bytes each, sent without waiting. They exceed what the system
  // buffers, so bytes pile up on the server and the inbox stops taking requests.
  const asked = range(MANY_BYTES / 50_000).map(() => client.ask(MailMsg.CS_READ_MAIL_MESSAGE, { mail_id }));
  const deleted = client.ask(MailMsg.CS_DELETE_SINGLE_EMAIL, { mail_id });

  const other = await enter('ben');
  const handled = vi.spyOn(Session.prototype, 'receive');
  // Each round brings 100 heartbeats from ben. More than 100 calls mean that ann's requests are
  // still being handled, so the loop ends once hers have stalled.
  do {
    handled.mockClear();
    for (const _ of range(100)) await other.ask(LoginMsg.HeartBeatProto, {});
  } while (handled.mock.calls.length > 100);
  // The delete was sent last and still waits, so the mail is there.
  expect(mailCount(player)).toBe(total_count);
  client.socket.resume();
  for (const reply of await Promise.all(asked)) expect(reply.content).toEqual(content);
  expect((await deleted).total_count).toBe(total_count - 1);
});

test('a client that reads none of its pushes is cut off, and can come back', async () => {
  const { enter, game } = await startTestServer();
  const client = await enter('ann');
  client.socket.pause();
  const player = game.worlds.get(1)!.playerOfAccount('ann')!;
  const text = 'x'.repeat(100_000);
  // The second condition ends the loop after 32 MiB if the player is never cut off, so the test
  // fails instead of hanging.
  for (let sent = 0; player.isOnline && sent < 2 * MANY_BYTES; sent += text.length) {
    player.push(ChatMsg.ListenChatProto, { type: 1, chat_txt: { msg_txt: text } });
    // Gives the sockets a turn between pushes, so that writes and the close can take effect.
    await new Promise(setImmediate);
  }
  expect(player.isOnline).toBe(false);
  expect((await (await enter('ann')).ask(LoginMsg.HeartBeatProto, {})).interval).toBe(30);
});
