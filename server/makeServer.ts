import { createServer, type IncomingMessage, type Server, type ServerResponse } from 'node:http';
import { apiRoutes } from './api';
import './features';
import type { Game } from './game/Game';
import { isOwnHost, isOwnPage, reportForeignPage, requestUrl } from './http';
import { openGameSocket } from './net/gameSocket';

/** Serves what is neither the API nor the game socket. */
export type Page = (request: IncomingMessage, response: ServerResponse) => unknown;

/**
 * Creates the server for the page, the HTTP API and the game socket, not yet listening. `host` is an additional host
 * name to accept.
 */
export function makeServer(game: Game, page: Page, host?: string): Server {
  const api = apiRoutes(game);
  const server = createServer(async (request, response) => {
    try {
      if (!isOwnPage(request)) reportForeignPage(request, game.log);
      if (!requestUrl(request)) response.writeHead(400).end();
      else if (!isOwnHost(request, host)) response.writeHead(403).end('unknown host name: see --host');
      else if (!(await api.handle(request, response))) await page(request, response);
    } catch (error) {
      game.log('a request failed:', error);
      if (response.headersSent) response.destroy();
      else response.writeHead(500).end();
    }
  });
  openGameSocket(server, game, host);
  return server;
}
