import { createServer, type IncomingMessage, type Server, type ServerResponse } from 'node:http';
import type { Socket } from 'node:net';
import { apiRoutes } from './api';
import './features';
import type { Game } from './game/Game';
import { isOwnHost, isOwnPage, reportForeignPage, requestUrl } from './http';
import { openGameSocket } from './net/gameSocket';

/** Browsers wait for each answer before they use a connection again. Whoever doesn't could hold up the others. */
const MOST_UNANSWERED = 10;

const UNKNOWN_NAME =
  'The server does not know this name. Open it by its IP address, or start it with --name and the name.';

/** Serves what is neither the API nor the game socket. */
export type Page = (request: IncomingMessage, response: ServerResponse) => unknown;

/**
 * Creates the server for the page, the HTTP API and the game socket, not yet listening. `names` are the
 * host names by which browsers may reach it, besides its addresses.
 */
export function makeServer(game: Game, page: Page, names: readonly string[] = [], isBehindProxy = false): Server {
  const api = apiRoutes(game, names);
  const unanswered = new WeakMap<Socket, number>();
  const server = createServer(async (request, response) => {
    const { socket } = request;
    const count = (change: number) => unanswered.set(socket, (unanswered.get(socket) ?? 0) + change).get(socket)!;
    response.on('close', () => count(-1));
    if (count(1) > MOST_UNANSWERED) socket.destroy();
    if (socket.destroyed) return;
    try {
      if (!isOwnPage(request, names)) reportForeignPage(request, game.log);
      if (!requestUrl(request)) response.writeHead(400).end();
      else if (!isOwnHost(request, names)) response.writeHead(403).end(UNKNOWN_NAME);
      else if (!(await api.handle(request, response))) await page(request, response);
    } catch (error) {
      // Phones lose their connection all the time.
      if ((error as NodeJS.ErrnoException).code === 'ECONNRESET') return;
      game.log(`${request.method} ${requestUrl(request)?.pathname} failed:`, error);
      if (response.headersSent) response.destroy();
      else response.writeHead(500).end();
    }
  });
  openGameSocket(server, game, names, isBehindProxy);
  return server;
}
