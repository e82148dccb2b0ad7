/*
 * Runs a test server and checks over WebSocket how it treats bad frames, foreign origins and
 * requests that it can't serve. A heartbeat often serves as a marker: the tests count on frames
 * being handled in order, so its reply means that the earlier ones are done. One test needs no
 * server and compares the codes with the error table.
 */
import { expect, test } from 'vitest';
import { WebSocket } from 'ws';
import errors from '#content/tables/cfg_error';
import { defaultBody, ExploreMsg, HeroMsg, LoginMsg, MailMsg, messageClass, skarnvel_pt } from '#src/proto';
import { handlerOf } from './game/handlers';
import { Code } from './game/Refusal';
import { startTestServer } from './testServer';

test('invalid frames are dropped and the connection stays open', async () => {
  const { enter, log } = await startTestServer();
  const client = await enter('ann');
  // Forgets what the login logged, so that the count below covers just the seven frames.
  log.mockClear();
  client.socket.send('text');
  client.socket.send(Buffer.from([1, 2, 3]));
  client.sendRaw(99, 1, new Uint8Array());
  client.sendRaw(LoginMsg.unpdateCurrentProto, 1, new Uint8Array());
  client.sendRaw(HeroMsg.RoleDetailsProto, 1, new Uint8Array());
  // Read as protobuf, 8 opens a varint whose bytes 255, 255 both announce another byte that never
  // comes. In the next frame, 10 and 120 promise 120 bytes, but one follows.
  client.sendRaw(HeroMsg.RoleDetailsProto, 1, Uint8Array.of(8, 255, 255));
  client.sendRaw(LoginMsg.LoginProto, 1, Uint8Array.of(10, 120, 1));
  expect((await client.ask(LoginMsg.HeartBeatProto, {})).interval).toBe(30);
  expect(log).toHaveBeenCalledTimes(7);
});

test('a frame that is too long ends its own connection only', async () => {
  const { connect } = await startTestServer();
  const [bad, good] = [await connect(), await connect()];
  // Listens before sending, so that the end can't be missed. An error without a listener would be
  // thrown.
  const end = new Promise((done) => bad.socket.on('error', done).on('close', done));
  bad.socket.send(Buffer.alloc(1 << 20));
  await end;
  expect((await good.ask(LoginMsg.HeartBeatProto, {})).interval).toBe(30);
});

test('only pages of this server may connect', async () => {
  const { port } = await startTestServer();
  const attempt = (origin: string) =>
    new Promise((resolve) => {
      const socket = new WebSocket(`ws://127.0.0.1:${port}`, { origin });
      socket.on('open', () => resolve('open')).on('error', (error) => resolve(error.message));
    });
  expect(await attempt('http://localhost:5173')).toBe('open');
  expect(await attempt('http://evil.example')).toMatch('403');
});

test('every request that has a reply message gets a reply', async () => {
  const { enter, log } = await startTestServer();
  const client = await enter('ann');
  log.mockClear();
  const ids = Object.keys(skarnvel_pt).flatMap((name) => (name.startsWith('Cs_') ? Number(name.slice(3)) : []));
  // An id without a handler stays in, since undefined !== false. Those registered with `listen`
  // drop out.
  const replied = ids.filter((id) => `Sc_${id}` in skarnvel_pt && handlerOf(id)?.sendsReply !== false);
  replied.forEach((id, index) => {
    const name = `Cs_${id}`;
    client.sendRaw(id, 1000 + index, messageClass(name).encode(defaultBody(name as 'Cs_10010001', {})));
  });
  await client.ask(LoginMsg.HeartBeatProto, {});
  // Request ids from 1000 up tell these replies from other frames.
  const silent = replied.filter((id) => !client.received.some((frame) => frame.id === id && frame.requestId >= 1000));
  expect(silent).toEqual([]);
  // Expects one entry for each request without a handler, in sending order, so any other entry
  // fails the test.
  expect(log.mock.calls).toEqual(replied.filter((id) => !handlerOf(id)).map((id) => [`no handler for ${id}`]));
});

test('a request before the login, or without a handler, reports no success', async () => {
  const { enter, connect } = await startTestServer();
  expect(await (await connect()).try(MailMsg.CS_GET_MAIL_LIST_INFO, {}), 'not logged in').toBe(Code.notLoggedIn);
  const client = await enter('ann');
  expect(await client.try(MailMsg.CS_GET_MAIL_LIST_INFO, {}), 'no mails').toBe(Code.success);
  expect(await client.try(ExploreMsg.energy, {}), 'nothing was done').toBe(Code.notOpen);
});

test('each error code has a text', () => {
  const known = new Set(errors.map(({ id }) => id));
  expect(Object.values(Code).filter((code) => code !== Code.success && !known.has(code))).toEqual([]);
});
