import { createHash, timingSafeEqual } from 'node:crypto';
import type { IncomingMessage, Server } from 'node:http';
import { type WebSocket, WebSocketServer } from 'ws';
import type { Game } from '#server/game/Game';
import { clientAddress, isOwnHost, isOwnPage, reportForeignPage, requestUrl } from '#server/http';
import { Inbox } from './Inbox';
import { Session } from './Session';

const LONGEST_FRAME = 64 * 1024;
const PING_MS = 30_000;
/** Far more than a slow phone falls behind. Whoever reads nothing is cut off, and may connect anew. */
const MOST_UNREAD = 8 << 20;

/** Accepts the game's WebSocket connections on the server's port. */
export function openGameSocket(server: Server, game: Game, names: readonly string[], isBehindProxy: boolean): void {
  const sockets = new WebSocketServer({ noServer: true, maxPayload: LONGEST_FRAME, autoPong: false });

  server.on('upgrade', (request, socket, head) => {
    // Without a listener the error of a socket would end the process.
    socket.on('error', () => socket.destroy());
    const isViteOwn = request.headers['sec-websocket-protocol']?.startsWith('vite-');
    const isWelcome = isOwnHost(request, names);
    if (isWelcome && isViteOwn && server.listenerCount('upgrade') > 1) return;
    if (isWelcome && isOwnPage(request, names)) {
      const address = clientAddress(request, isBehindProxy);
      sockets.handleUpgrade(request, socket, head, (connection) => attend(connection, request, game, address));
    } else {
      if (!isOwnPage(request, names)) reportForeignPage(request, game.log);
      socket.end('HTTP/1.1 403 Forbidden\r\n\r\n');
    }
  });

  server.on('close', () => {
    for (const connection of sockets.clients) connection.terminate();
  });
}

const digest = (text: string): Buffer => createHash('sha256').update(text).digest();

/** Comparing the digests takes equally long, however much of the key is right. */
const isGmKey = ({ gmKey }: Game, key: string | null | undefined): boolean =>
  Boolean(gmKey && key && timingSafeEqual(digest(key), digest(gmKey)));

/** Frames sent to all connections so far. */
let sentToAll = 0;

function attend(connection: WebSocket, request: IncomingMessage, game: Game, address: string): void {
  const { socket } = request;
  const query = requestUrl(request)?.searchParams;
  /** Bytes that still wait for the save. */
  let held = 0;
  let sentHere = 0;
  const unread = () => held + connection.bufferedAmount;
  const send = (frame: Uint8Array): void => {
    sentToAll++;
    sentHere++;
    if (unread() > MOST_UNREAD) {
      connection.terminate();
      return;
    }
    held += frame.length;
    game.tell(() => {
      held -= frame.length;
      connection.send(frame);
    });
  };
  const session = new Session(
    game,
    { address, send, close: () => game.tell(() => connection.close()) },
    isGmKey(game, query?.get('gm')),
    /^\w{1,32}$/.exec(query?.get('page') ?? '')?.[0],
    query?.get('release'),
  );
  const player = () => (session.isTester ? undefined : session.player);
  const inbox = new Inbox(connection, unread, player, () => sentToAll - sentHere);

  // Pings detect connections that were dropped without being closed. On a slow line a pong may be late, since the ping
  // waits behind everything that is still being sent. Without such a queue the count tells nothing: the system takes the
  // bytes for a dead line, too, beginning with those of the pings.
  let isAlive = true;
  let sent = 0;
  const ping = setInterval(() => {
    const sentByNow = socket.bytesWritten - socket.writableLength;
    const isCatchingUp = socket.writableLength > 0 && sentByNow !== sent;
    if (!isAlive && !isCatchingUp) connection.terminate();
    isAlive = false;
    sent = sentByNow;
    connection.ping();
  }, PING_MS);

  const noteLife = (): void => {
    isAlive = true;
  };
  connection.on('pong', noteLife);
  connection.on('ping', (data) => inbox.add(() => game.tell(() => connection.pong(data))));
  connection.on('message', (data: Buffer, isBinary) =>
    inbox.add(() => {
      noteLife();
      if (isBinary) session.receive(data);
      else game.log('dropped a text frame');
    }),
  );
  connection.on('error', (error) => game.log(`connection: ${error.message}`));
  connection.on('close', () => {
    clearInterval(ping);
    inbox.add(() => session.leave());
  });
}
