import type { Server } from 'node:http';
import { type WebSocket, WebSocketServer } from 'ws';
import type { Game } from '#server/game/Game';
import { isFromThisMachine, isOwnHost, isOwnPage, reportForeignPage } from '#server/http';
import { Session } from './Session';

const LONGEST_FRAME = 64 * 1024;
const PING_MS = 30_000;

/** Accepts the game's WebSocket connections on the server's port. */
export function openGameSocket(server: Server, game: Game, host?: string): void {
  const sockets = new WebSocketServer({ noServer: true, maxPayload: LONGEST_FRAME });

  server.on('upgrade', (request, socket, head) => {
    // Without a listener the error of a socket would end the process.
    socket.on('error', () => socket.destroy());
    const isViteOwn = request.headers['sec-websocket-protocol']?.startsWith('vite-');
    const isWelcome = isOwnHost(request, host);
    if (isWelcome && isViteOwn && server.listenerCount('upgrade') > 1) return;
    if (isWelcome && isOwnPage(request)) {
      sockets.handleUpgrade(request, socket, head, (connection) =>
        attend(connection, game, isFromThisMachine(request), pageOf(request.url)),
      );
    } else {
      if (!isOwnPage(request)) reportForeignPage(request, game.log);
      socket.end('HTTP/1.1 403 Forbidden\r\n\r\n');
    }
  });

  server.on('close', () => {
    for (const connection of sockets.clients) connection.terminate();
  });
}

const pageOf = (url = ''): string | undefined => /[?&]page=(\w{1,32})(?:&|$)/.exec(url)?.[1];

function attend(connection: WebSocket, game: Game, isLocal: boolean, page: string | undefined): void {
  const session = new Session(
    game,
    {
      send: (frame) => game.tell(() => connection.send(frame)),
      close: () => game.tell(() => connection.close()),
    },
    isLocal,
    page,
  );
  // Pings detect connections that were dropped without being closed.
  let isAlive = true;
  const ping = setInterval(() => {
    if (!isAlive) connection.terminate();
    isAlive = false;
    connection.ping();
  }, PING_MS);

  connection.on('pong', () => {
    isAlive = true;
  });
  connection.on('message', (data: Buffer, isBinary) => {
    if (isBinary) session.receive(data);
    else game.log('dropped a text frame');
  });
  connection.on('error', (error) => game.log(`connection: ${error.message}`));
  connection.on('close', () => {
    clearInterval(ping);
    session.leave();
  });
}
