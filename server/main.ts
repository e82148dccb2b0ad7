/** The local game server: the page, the HTTP API and the game socket on one port. */
import type { Server } from 'node:http';
import type { AddressInfo } from 'node:net';
import { resolve } from 'node:path';
import { serveFiles } from './files';
import { readContent, watchTables } from './game/content';
import { Game } from './game/Game';
import { passSecond } from './game/moments';
import { addressesOf, whyNotListening } from './listening';
import { makeServer, type Page } from './makeServer';
import { giveUp, readOptions } from './options.mjs';
import { SaveFolder } from './saves/SaveFolder';

const SAVE_MS = 1000;

const options = readOptions(process.argv.slice(2));

/** Serves the page from its sources, compiled by Vite on demand. */
async function sources(server: Server): Promise<Page> {
  const vite = await import('vite');
  const saved = `${vite.normalizePath(resolve(options.data))}/**`;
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

/** Runs what a wrong option or setting can make fail. Such an error needs its message only. */
function attempt<Result>(run: () => Result): Result {
  try {
    return run();
  } catch (error) {
    return giveUp((error as Error).message);
  }
}

async function stop(): Promise<void> {
  try {
    await saves?.close();
  } catch (error) {
    log(`the last changes could not be saved: ${(error as Error).message}`);
  }
  process.exit(0);
}

let isSaving = true;

/** Says once that saving fails, and once that it works again. */
async function save(): Promise<void> {
  try {
    await saves?.save();
    if (!isSaving) log('the game is saved again');
    isSaving = true;
  } catch (error) {
    if (isSaving) log(`the game cannot be saved, and tries again every second: ${(error as Error).message}`);
    isSaving = false;
  }
}

const log = (...words: unknown[]) => console.warn('[server]', ...words);
const pack = options.built ?? 'public';
const game = new Game({ ...attempt(() => readContent(pack)), log, allowsGm: options.gm });
const saves = options.memory ? undefined : attempt(() => new SaveFolder(options.data, game));
const server = makeServer(game, (request, response) => page(request, response), options.host);
const page = options.built ? serveFiles(options.built) : serveFiles('public', await sources(server));

const { address, port } = await listen(server).catch((error) => giveUp(whyNotListening(error, options)));
setInterval(passSecond, 1000, game);
setInterval(save, SAVE_MS);
if (!options.still)
  watchTables(pack, () => log('the tables have changed: restart the server to play with the new ones'));
const addresses = addressesOf(address).map((host) => `http://${host}:${port}/`);
console.log(`\n  The game is at ${addresses.join(' and ')}   (Ctrl+C ends it)\n`);

for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP'] as const) process.on(signal, stop);
