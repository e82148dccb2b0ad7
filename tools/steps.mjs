/** What `npm start` and `npm test` share. Runs before anything is installed, so it uses Node's own modules only. */
import { spawn } from 'node:child_process';
import { existsSync, mkdtempSync, readFileSync, rmSync } from 'node:fs';
import { availableParallelism } from 'node:os';
import { basename, dirname, join } from 'node:path';

const live = process.stdout.isTTY;
const seconds = (start) => `${((Date.now() - start) / 1000).toFixed(1)} s`;

/** Makes a folder that is removed when this process ends, even if it is interrupted. */
export function temporaryFolder(prefix) {
  const folder = mkdtempSync(prefix);
  process.on('exit', () => rmSync(folder, { recursive: true, force: true }));
  for (const signal of ['SIGINT', 'SIGTERM']) process.on(signal, () => process.exit(1));
  return folder;
}

/** A failed step, with its command's output. */
export class StepFailed extends Error {
  constructor(title, output) {
    super(`${title} failed`);
    this.output = output;
  }
}

/** Runs a command and shows its title, progress and duration. Returns its output. */
export async function step(title, command, args, env = {}) {
  const start = Date.now();
  const child = spawn(command, args, { env: { ...process.env, ...env }, stdio: ['ignore', 'pipe', 'pipe'] });
  let output = '';
  for (const stream of [child.stdout, child.stderr]) stream.setEncoding('utf8').on('data', (text) => (output += text));

  if (!live) console.log(`· ${title} …`);
  const show = () => {
    const last = output
      .trimEnd()
      .split('\n')
      .at(-1)
      .replace(/[^\P{C}]|\[[\d;]*m/gu, '');
    const line = `· ${title} … ${seconds(start)}  ${last}`;
    if (live) process.stdout.write(`\r\x1b[K${line.slice(0, process.stdout.columns - 1)}`);
    else console.log(line.slice(0, 140));
  };
  const ticker = setInterval(show, live ? 500 : 10_000);
  const code = await new Promise((done) => child.on('error', (error) => done(error.message)).on('close', done));
  clearInterval(ticker);

  const clear = live ? '\r\x1b[K' : '';
  console.log(`${clear}${code === 0 ? '✓' : '✗'} ${title}  ${seconds(start)}`);
  if (code !== 0) throw new StepFailed(title, output || `${command}: ${code}`);
  return output;
}

/** npm's own script, which Node can run itself. On Windows the command "npm" needs a shell. */
function npmScript() {
  const { npm_execpath: running = '' } = process.env;
  const besideNode = join(dirname(process.execPath), 'node_modules/npm/bin/npm-cli.js');
  return [running, besideNode].find((file) => basename(file) === 'npm-cli.js' && existsSync(file));
}

export function npm(title, ...args) {
  const script = npmScript();
  return script ? step(title, process.execPath, [script, ...args]) : step(title, 'npm', args);
}

/** Whether node_modules holds what the lock file names; packages for other systems may be absent. */
function packagesInstalled() {
  const installedList = 'node_modules/.package-lock.json';
  if (!existsSync(installedList)) return false;
  const read = (file) => Object.entries(JSON.parse(readFileSync(file, 'utf8')).packages);
  const installed = new Map(read(installedList));
  return read('package-lock.json').every(
    ([path, { version, optional }]) => !path || optional || installed.get(path)?.version === version,
  );
}

/** The build fails on older versions with errors that don't say so. */
function demandNode() {
  const [major, minor] = process.versions.node.split('.').map(Number);
  if ((major === 20 && minor >= 19) || (major === 22 && minor >= 12) || major > 22) return;
  console.error(`\n  Node 20.19, 22.12 or newer is needed. This is ${process.versions.node}.\n`);
  process.exit(1);
}

export async function installPackages() {
  demandNode();
  if (packagesInstalled()) return;
  await npm('install packages', 'ci', '--include=dev', '--no-audit', '--no-fund');
}

/** Makes the content pack and all generated sources. */
export const buildContent = () => npm('content', 'run', 'content');

/** The mode of builds that play on the local game server. The settings of a release don't count in it. */
export const LOCAL_MODE = 'own-server';

/** Makes the production build in a folder. */
export const buildGame = (folder, env = {}) =>
  step(
    'production build',
    process.execPath,
    ['node_modules/vite/bin/vite.js', 'build', '--mode', LOCAL_MODE, '--outDir', folder, '--emptyOutDir'],
    // Pictures are compressed in threads, of which there are only four by default.
    { UV_THREADPOOL_SIZE: availableParallelism(), ...env },
  );

/** Ends the process with the failed step's output and a last line of its own. */
export function fail(error, lastLine = error.message) {
  console.error(error instanceof StepFailed ? `\n${error.output.trimEnd()}\n` : error);
  console.log(lastLine);
  process.exit(1);
}
