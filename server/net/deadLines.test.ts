/*
 * Two clients share a server: one answers pings, the other is told not to. Moving the faked
 * interval clock on twice must close only the silent one.
 */
import { once } from 'node:events';
import { expect, test, vi } from 'vitest';
import { WebSocket } from 'ws';
import { startTestServer } from '#server/testServer';

const PING_MS = 30_000;

test('the server closes a line on which nothing comes back any more', async () => {
  // Only intervals are faked, before any connection starts its ping timer. Network events still
  // run in real time.
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] });
  const { enter } = await startTestServer();
  const client = await enter('ann');
  const dead = new WebSocket(client.socket.url, { autoPong: false });
  await new Promise((done) => dead.once('open', done));
  const closed = new Promise((done) => dead.once('close', done));
  // The first tick marks the line as not alive and pings it; the second finds no pong and
  // terminates it.
  for (const _ of ['asked', 'given up']) {
    const asked = once(client.socket, 'ping');
    vi.advanceTimersByTime(PING_MS);
    await asked;
    // Once the server answers this, it has read the answer to its own ping.
    client.socket.ping();
    await once(client.socket, 'pong');
  }
  await closed;
  expect(client.socket.readyState).toBe(WebSocket.OPEN);
});
