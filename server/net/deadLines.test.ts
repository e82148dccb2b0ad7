import { expect, test, vi } from 'vitest';
import { WebSocket } from 'ws';
import { startTestServer } from '#server/testServer';
import { LoginMsg } from '#src/proto';

const PING_MS = 30_000;

test('the server closes a line on which nothing comes back any more', async () => {
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] });
  const { enter } = await startTestServer();
  const client = await enter('ann');
  const dead = new WebSocket(client.socket.url, { autoPong: false });
  await new Promise((done) => dead.once('open', done));
  const closed = new Promise((done) => dead.once('close', done));
  for (const _ of ['asked', 'given up']) {
    vi.advanceTimersByTime(PING_MS);
    await client.ask(LoginMsg.HeartBeatProto, {});
  }
  await closed;
  expect(client.socket.readyState).toBe(WebSocket.OPEN);
});
