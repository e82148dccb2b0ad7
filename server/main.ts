/** The local game server: the page, the HTTP API and the game socket on one port. */
import type { Server } from 'node:http';
import type { AddressInfo } from 'node:net';
import { resolve } from 'node:path';
import { parseArgs } from 'node:util';
import { serveFiles } from './files';
import { readContent } from './game/content';
import { Game } from './game/Game';
import { passSecond } from './game/moments';
import { makeServer, type Page } from './makeServer';
import { SaveFolder } from './saves/SaveFolder';

const SAVE_MS = 1000;

const HELP = `Options:
  --port N        port to listen on (8080, or any free one when that is taken; 0 = any free one)
  --host ADDRESS  address to listen on (127.0.0.1: this machine only)
  --built [DIR]   serve the production build instead of the sources
  --data DIR      folder of the saved game (saves)
  --memory        load and save nothing
  --gm            allow GM commands, for clients on this machine only
  --still         don't watch the sources for changes`;

const { values: options } = parseArgs({
  options: {
    port: { type: 'string' },
    host: { type: 'string', default: '127.0.0.1' },
    built: { type: 'string' },
    data: { type: 'string', default: 'saves' },
    memory: { type: 'boolean', default: false },
    still: { type: 'boolean', default: false },
    gm: { type: 'boolean', default: false },
    help: { type: 'boolean', default: false },
  },
  // `--built` without a value defaults to "dist".
  args: process.argv.slice(2).flatMap((arg, i, all) => {
    const alone = arg === '--built' && (all[i + 1]?.startsWith('--') ?? true);
    return alone ? [arg, 'dist'] : [arg];
  }),
});

if (options.help) {
  console.log(HELP);
  process.exit(0);
}

/** Serves the page from its sources, compiled by Vite on demand. */
async function sources(server: Server): Promise<Page> {
  const vite = await import('vite');
  const saved = `${resolve(options.data)}/**`;
  const { middlewares } = await vite.createServer({
    // Vite's pages keep a socket open even without watching. It shares the game's port, since a separate one may be
    // taken.
    server: {
      middlewareMode: true,
      hmr: { server },
      watch: options.still ? null : { ignored: [saved] },
      // The saved game names every account. The other patterns are Vite's defaults, which this list replaces.
      fs: { deny: [saved, '.env', '.env.*', '*.{crt,pem}', '**/.git/**'] },
    },
    appType: 'mpa',
  });
  return middlewares;
}

async function listen(server: Server): Promise<AddressInfo> {
  const on = (port: number) =>
    new Promise<void>((done, failed) => {
      server.once('error', failed);
      server.listen(port, options.host, () => {
        server.off('error', failed);
        done();
      });
    });
  if (options.port !== undefined) await on(Number(options.port));
  else await on(8080).catch(() => on(0));
  return server.address() as AddressInfo;
}

function openSaves(): SaveFolder {
  try {
    return new SaveFolder(options.data, game);
  } catch (error) {
    console.error(`\n  ${(error as Error).message}\n`);
    process.exit(1);
  }
}

async function stop(): Promise<void> {
  await saves?.close();
  process.exit(0);
}

const log = (...words: unknown[]) => console.warn('[server]', ...words);
const game = new Game({ ...readContent(options.built ?? 'public'), log, allowsGm: options.gm });
const saves = options.memory ? undefined : openSaves();
const server = makeServer(game, (request, response) => page(request, response), options.host);
const page = options.built ? serveFiles(options.built) : serveFiles('public', await sources(server));

const { address, port } = await listen(server);
setInterval(passSecond, 1000, game);
setInterval(() => saves?.save().catch((error) => log('the game could not be saved:', error)), SAVE_MS);
const host = address.includes(':') ? `[${address}]` : address;
console.log(`\n  The game is at http://${host}:${port}/   (Ctrl+C ends it)\n`);

for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP'] as const) process.on(signal, stop);
