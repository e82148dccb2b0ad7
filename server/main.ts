/** The local game server: the page, the HTTP API and the game socket on one port. */
import type { Server } from 'node:http';
import type { AddressInfo } from 'node:net';
import { resolve } from 'node:path';
import { localZoneName } from '#src/config/timeZone';
import { serveFiles } from './files';
import { readContent, releaseIn, watchTables } from './game/content';
import { Game } from './game/Game';
import { passSecond } from './game/moments';
import { limitedLog } from './limitedLog';
import { addressesOf, namesOf, whyNotListening } from './listening';
import { makeServer, type Page } from './makeServer';
import { giveUp, readOptions } from './options.mjs';
import { SaveFolder } from './saves/SaveFolder';

const SAVE_MS = 1000;

const options = readOptions(process.argv.slice(2));

/** Serves the page from its sources, compiled by Vite on demand. */
async function sources(server: Server): Promise<Page> {
  const vite = await import('vite');
  const saved = vite.normalizePath(resolve(options.data));
  const { middlewares } = await vite.createServer({
    // Vite's pages keep a socket open even without watching. It shares the game's port, since a separate one may be
    // taken.
    server: {
      middlewareMode: true,
      hmr: { server },
      watch: options.still ? null : { ignored: (path) => vite.normalizePath(path).startsWith(saved) },
      // Nothing else is part of the page, and saved games name every account.
      fs: { allow: ['index.html', 'src', 'data', 'tools', 'node_modules'] },
      allowedHosts: names,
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

/** The time of day with its zone, such as "21:07 (Asia/Shanghai)". In a container the zone is often UTC. */
function timeZone(): string {
  const time = new Date().toTimeString().slice(0, 5);
  return `${time} (${localZoneName()})`;
}

/** Runs what a wrong option or setting can make fail. Such an error needs its message only. */
async function attempt<Result>(run: () => Result): Promise<Awaited<Result>> {
  try {
    return await run();
  } catch (error) {
    return giveUp((error as Error).message);
  }
}

function stop(): void {
  try {
    saves?.close();
  } catch (error) {
    log(`the last changes could not be saved: ${(error as Error).message}`);
  }
  process.exit(0);
}

// The Swedish form of a date is also the international one: 2026-12-28 05:00:00.
const log = limitedLog((...words) => console.warn('[server]', new Date().toLocaleString('sv'), ...words));
// Even 50 busy players use up fewer than one a second.
const firstId = Math.floor(Date.now() / 1000);
const pack = options.built ?? 'public';
const servedRelease = () => releaseIn(options.built ?? '.');
const content = await attempt(() => readContent(pack));
const game = new Game({ ...content, log, allowsGm: options.gm, firstId, servedRelease });
const saves = options.memory ? undefined : await attempt(() => SaveFolder.open(options.data, game));
const names = namesOf(options.host, options.name);
const server = makeServer(game, (request, response) => page(request, response), names, options.proxy);
const page = options.built ? serveFiles(options.built) : serveFiles('public', await sources(server));

const { address, port } = await listen(server).catch((error) => giveUp(whyNotListening(error, options)));
setInterval(passSecond, 1000, game);
setInterval(() => saves?.save(), SAVE_MS);
if (!options.still)
  watchTables(pack, () => log('the tables have changed: restart the server to play with the new ones'));
const key = game.gmKey ? `?gm=${game.gmKey}` : '';
const addresses = addressesOf(address).map((host) => `http://${host}:${port}/${key}`);
console.log(`\n  The game is at ${addresses.join(' and ')}   (Ctrl+C ends it)`);
console.log(`  Its time is ${timeZone()}, and a day begins at 05:00.\n`);

for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP'] as const) process.on(signal, stop);
