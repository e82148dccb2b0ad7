import { createServer, type IncomingMessage, type Server, type ServerResponse } from 'node:http';
import { apiRoutes } from './api';
import './features';
import type { Game } from './game/Game';
import { openGameSocket } from './net/gameSocket';

/** Serves what is neither the API nor the game socket. */
export type Page = (request: IncomingMessage, response: ServerResponse) => void;

/** The page, the HTTP API and the game socket on one port, still to be opened. */
export function makeServer(game: Game, page: Page): Server {
  const api = apiRoutes(game);
  const server = createServer(async (request, response) => {
    if (!(await api.handle(request, response))) page(request, response);
  });
  openGameSocket(server, game);
  return server;
}
