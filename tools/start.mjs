/**
 * `npm start`: sets up what is missing, builds the game if anything has changed and serves it on this machine. With
 * `--dev` it serves the sources instead. Other arguments go to the server.
 */
import { spawn } from 'node:child_process';
import { createHash } from 'node:crypto';
import { accessSync, constants, existsSync, readdirSync, readFileSync, rmSync, statSync, writeFileSync } from 'node:fs';
import { join, resolve } from 'node:path';
import { giveUp, readOptions } from '../server/options.mjs';
import { buildContent, buildGame, fail, installPackages } from './steps.mjs';

/** Not "dist", since this build lacks the texts that a release has compressed. */
const BUILT = '.cache/game';
const STAMP = '.cache/stamps/build';
const INPUTS = /^(src|public|data|tools|index\.html|vite\.config\.ts|package(-lock)?\.json)$/;

const filesIn = (path) =>
  statSync(path).isDirectory() ? readdirSync(path).flatMap((name) => filesIn(join(path, name))) : [path];

/** Changes whenever a file or a setting that goes into the build does. */
function stampOfInputs() {
  const files = readdirSync('.')
    .filter((name) => INPUTS.test(name))
    .flatMap(filesIn);
  const settings = Object.entries(process.env).filter(([name]) => name.startsWith('VITE_'));
  const inputs = [settings, files.map((file) => [file, statSync(file).mtimeMs])];
  return createHash('sha1').update(JSON.stringify(inputs)).digest('hex');
}

async function buildIfChanged() {
  const stamp = stampOfInputs();
  if (existsSync(join(BUILT, 'index.html')) && existsSync(STAMP) && readFileSync(STAMP, 'utf8') === stamp) return;
  // An interrupted build belongs to no inputs.
  rmSync(STAMP, { force: true });
  await buildGame(BUILT, { LOCAL_BUILD: 'yes' });
  writeFileSync(STAMP, stamp);
}

/** A service often runs as another user than the one who has tried it first. */
function demandOwnFolder() {
  for (const folder of ['.', '.cache', 'public'].filter(existsSync)) {
    try {
      accessSync(folder, constants.W_OK);
    } catch {
      giveUp(
        `This user may not write to ${resolve(folder)}, where the game is built. Make it the owner of the folder.`,
      );
    }
  }
}

/** Ends the server, or before it runs, the installation or the build. */
let stop = () => process.exit(1);
// npm ends without passing a signal on, as when a container is stopped.
const { ppid: parent, env } = process;
if (env.npm_lifecycle_event) setInterval(() => process.ppid === parent || stop(), 500);

const isDev = process.argv.includes('--dev');
const own = process.argv.slice(2).filter((arg) => arg !== '--dev');
// A mistake should not show only after the build.
readOptions(own);
demandOwnFolder();
const args = [...(isDev ? [] : ['--built', BUILT]), ...own];

try {
  await installPackages();
  await buildContent();
  if (!isDev) await buildIfChanged();
} catch (error) {
  fail(error);
}

const server = spawn(process.execPath, ['--import', 'tsx', 'server/main.ts', ...args], {
  env: { ...env, TSX_TSCONFIG_PATH: 'tsconfig.tools.json' },
  stdio: 'inherit',
});
stop = () => server.kill('SIGTERM');
for (const signal of ['SIGTERM', 'SIGHUP']) process.on(signal, stop);
// On Windows, Ctrl+C reaches the server by itself, and a signal would end it at once.
process.on('SIGINT', process.platform === 'win32' ? () => {} : stop);
server.on('close', (code) => process.exit(code ?? 1));
