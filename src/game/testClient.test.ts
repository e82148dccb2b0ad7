/*
 * Checks the test client itself: a login on the local server, then requests that are held,
 * released or answered by a stub.
 */
import { expect, test, vi } from 'vitest';
import { ask } from '#src/framework/network/replies';
import { LoginMsg } from '#src/proto';
import { openClient } from './testClient';

test('a new player logs in on the real pack without an error', async () => {
  // Set before the client opens, so that errors logged during start-up and login count too.
  const error = vi.spyOn(ELog, 'e');
  const { player } = await openClient();
  expect([m.YMain.plyId, m.YMain.nickName, m.role_m.getRolesNum()]).toEqual([player.id, '安安', 1]);
  expect(error.mock.calls).toEqual([]);
});

test('the test connection records and delays requests, and fakes replies', async () => {
  const { line, idle } = await openClient();
  const onReply = vi.fn();
  line.hold();
  // Not awaited, since the reply arrives only after `release` and the test would hang here.
  void ask(LoginMsg.HeartBeatProto, { rand: 7 }).then(onReply);
  await idle();
  expect([line.sent, onReply.mock.calls]).toEqual([[[LoginMsg.HeartBeatProto, { rand: 7 }]], []]);
  await line.release();
  expect(onReply).toHaveBeenCalledOnce();
  line.stubReply(LoginMsg.HeartBeatProto, { interval: 99 });
  expect((await ask(LoginMsg.HeartBeatProto, { rand: 1 })).interval).toBe(99);
});
