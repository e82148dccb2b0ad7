import { request } from 'node:http';
import type { AddressInfo } from 'node:net';
import { readContent } from '#server/game/content';
import { Game } from '#server/game/Game';
import { passSecond } from '#server/game/moments';
import { makeServer } from '#server/makeServer';
import { clockAhead } from '../noon';
import { SPEED } from './Saboteur';

/**
 * Starts a game in this process, where a run can look into it. It is as fast as the page, whose files come from the other
 * server.
 */
export async function startOwnServer(files: string) {
  const start = Date.now();
  const game = new Game({
    ...readContent(process.env.BUILT ?? 'public'),
    now: () => start + SPEED * (Date.now() - start) + clockAhead(),
    log: () => {},
    allowsGm: true,
  });
  const { hostname, port } = new URL(files);
  const server = makeServer(game, ({ url, method, headers }, response) => {
    const forwarded = request({ hostname, port, path: url, method, headers }, (answer) => {
      response.writeHead(answer.statusCode ?? 500, answer.headers);
      answer.pipe(response);
    });
    forwarded.on('error', () => response.destroy()).end();
  });
  await new Promise<void>((done) => server.listen(0, '127.0.0.1', done));
  const seconds = setInterval(passSecond, 1000 / SPEED, game);
  return {
    game,
    address: `http://127.0.0.1:${(server.address() as AddressInfo).port}/?gm=${game.gmKey}`,
    end(): void {
      clearInterval(seconds);
      server.close();
      server.closeAllConnections();
    },
  };
}
