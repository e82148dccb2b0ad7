/*
 * Checks over real connections how the HTTP server answers good, bad and abusive requests. The
 * status cases build their own server around a game from the test server, with a page that throws
 * on one path, while the last two tests use the test server's own port. Raw sockets send what
 * `fetch` would not: a foreign Host header, half a body, or a thousand requests in one write. The
 * proxy cases call the address function directly with a stub request.
 */
import { once } from 'node:events';
import type { IncomingMessage } from 'node:http';
import { type AddressInfo, connect } from 'node:net';
import { expect, onTestFinished, test } from 'vitest';
import { clientAddress } from './http';
import { makeServer } from './makeServer';
import { startTestServer } from './testServer';

/**
 * Each header ends with its own line break, so the block fits between the other headers and the
 * blank line.
 */
const UPGRADE =
  'Connection: Upgrade\r\nUpgrade: websocket\r\nSec-WebSocket-Version: 13\r\nSec-WebSocket-Key: AAAAAAAAAAAAAAAAAAAAAA==\r\n';

test.each([
  ['GET http://[', 'localhost', '', 400],
  ['GET /failing', 'localhost', '', 500],
  ['GET /', '192.168.1.5:80', '', 200],
  ['GET /', '[::1]:80', '', 200],
  ['GET /', 'desk.example:80', '', 200],
  ['GET /', 'stranger.example:80', '', 403],
  ['POST /api/any', 'stranger.example:80', '', 403],
  ['GET /', 'stranger.example:80', UPGRADE, 403],
  ['GET /', 'desk.example:80', UPGRADE, 101],
])('%s for the host %s gets the right status (case %#)', async (line, host, headers, status) => {
  // Only the game is used here. The requests go to the second server, made below.
  const { game } = await startTestServer();
  const server = makeServer(
    game,
    async ({ url }, response) => {
      if (url === '/failing') throw new Error('failed');
      response.end();
    },
    ['desk.example'],
  );
  await once(server.listen(0, '127.0.0.1'), 'listening');
  const socket = connect((server.address() as AddressInfo).port, '127.0.0.1');
  // Registered before the assertion, so that a failing case also frees its port and socket.
  onTestFinished(() => {
    socket.destroy();
    server.close();
  });
  // `headers` is empty or ends with a line break, so the last `\r\n` is the blank line that ends
  // the head.
  socket.write(`${line} HTTP/1.1\r\nHost: ${host}\r\nOrigin: http://${host}\r\n${headers}\r\n`);
  expect(String(await once(socket, 'data'))).toContain(`HTTP/1.1 ${status}`);
});

test.each([
  [true, '203.0.113.9, 198.51.100.7', '198.51.100.7'],
  [true, undefined, '127.0.0.1'],
  [false, '203.0.113.9', '127.0.0.1'],
])('behind a proxy (%s) that forwards for %s, the client is %s', (isBehindProxy, forwarded, address) => {
  const request = { headers: { 'x-forwarded-for': forwarded }, socket: { remoteAddress: '127.0.0.1' } };
  expect(clientAddress(request as unknown as IncomingMessage, isBehindProxy)).toBe(address);
});

test('a request that breaks off leaves nothing in the log', async () => {
  const { port, log } = await startTestServer();
  const socket = connect(port, '127.0.0.1');
  // The head promises 9 bytes and only one follows, so the request stays incomplete until the
  // socket is destroyed.
  socket.write('POST /api/Index/User/find HTTP/1.1\r\nHost: localhost\r\nContent-Length: 9\r\n\r\na');
  await once(socket, 'connect');
  await fetch(`http://127.0.0.1:${port}/`);
  socket.destroy();
  await fetch(`http://127.0.0.1:${port}/`);
  expect(log).not.toHaveBeenCalled();
});

test('a connection that sends many requests without waiting for the answers is closed', async () => {
  const { port } = await startTestServer();
  const socket = connect(port, '127.0.0.1');
  let answers = 0;
  // The server may reset the connection, and an `error` event without a listener would be thrown.
  socket
    .on('error', () => {})
    .on('data', (data) => {
      // One chunk can hold several answers: three status lines split it into four parts, which
      // counts as 3.
      answers += String(data).split('HTTP/1.1').length - 1;
    });
  socket.write('GET / HTTP/1.1\r\nHost: localhost\r\n\r\n'.repeat(1000));
  // A server that answers them all closes the idle connection, too.
  await once(socket, 'close');
  expect(answers).toBeLessThan(1000);
});
