/*
 * Runs a game server inside the test process, on a clock that moves by hand. `start` builds the
 * game, waits until the server listens and then puts the address together; requests that reach the
 * constructor's callback are passed on to the server at `files`.
 */
import { request } from 'node:http';
import type { AddressInfo } from 'node:net';
import { readContent } from '#server/game/content';
import { Game } from '#server/game/Game';
import { passSecond } from '#server/game/moments';
import { makeServer } from '#server/makeServer';
import { clockAhead } from '../noon';

let content: ReturnType<typeof readContent> | undefined;

/** A game in this process, where a run can look into it. Its time is that of its only page. */
export class OwnServer {
  readonly game: Game;
  address = '';
  private passed = 0;
  private readonly server;

  /** The page's files come from the server at `files`. */
  private constructor(files: string) {
    const start = Date.now() + clockAhead();
    content ??= readContent(process.env.BUILT ?? 'public');
    // Time stands still between two calls of `passSecond`: after three of them `now` gives `start`
    // + 3000, however long they took.
    this.game = new Game({ ...content, now: () => start + this.passed, log: () => {}, allowsGm: true });
    const { hostname, port } = new URL(files);
    this.server = makeServer(this.game, ({ url, method, headers }, response) => {
      const forwarded = request({ hostname, port, path: url, method, headers }, (answer) => {
        response.writeHead(answer.statusCode ?? 500, answer.headers);
        answer.pipe(response);
      });
      // When the other server cannot be reached, the page gets a broken connection instead of
      // waiting for an answer.
      forwarded.on('error', () => response.destroy()).end();
    });
  }

  static async start(files: string): Promise<OwnServer> {
    const own = new OwnServer(files);
    // Port 0 lets the system choose a free one, which is known only once the server listens.
    await new Promise<void>((done) => own.server.listen(0, '127.0.0.1', done));
    const { port } = own.server.address() as AddressInfo;
    own.address = `http://127.0.0.1:${port}/?gm=${own.game.gmKey}`;
    return own;
  }

  passSecond(): void {
    this.passed += 1000;
    passSecond(this.game);
  }

  end(): void {
    this.server.close();
    this.server.closeAllConnections();
  }
}
