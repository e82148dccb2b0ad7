/** `npm test`: sets up what is missing, then checks everything; stops at the first failure. */
import { execFileSync } from 'node:child_process';
import { existsSync, mkdtempSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { delimiter, join } from 'node:path';
import { buildContent, buildGame, fail, installPackages, npm, StepFailed, step } from './steps.mjs';

const work = mkdtempSync(join(tmpdir(), 'game-test-'));
process.on('exit', () => rmSync(work, { recursive: true, force: true }));

let passed = 0;
let failed = 0;

/** Browser executables that the browser tests can use. */
const browsers = ['chromium', 'chromium-browser', 'google-chrome', 'chrome'];

const onPath = (name) => process.env.PATH.split(delimiter).some((folder) => existsSync(join(folder, name)));

function hasChineseFont() {
  try {
    return execFileSync('fc-list', [':lang=zh', 'family'], { encoding: 'utf8' }).trim() !== '';
  } catch {
    return false;
  }
}

/** The browser tests need Chromium and a font with Chinese characters. */
async function installBrowser() {
  const missing = [
    ...(process.env.CHROMIUM || browsers.some(onPath) ? [] : ['chromium']),
    ...(hasChineseFont() ? [] : ['fonts-wqy-microhei', 'fontconfig']),
  ];
  if (missing.length === 0) return;
  if (!onPath('apt-get') || process.getuid?.() !== 0) {
    const help =
      `The browser runs need: ${missing.join(', ')}.\n` +
      `On Debian or Ubuntu: sudo apt-get install --no-install-recommends ${missing.join(' ')}\n` +
      'Elsewhere install Chromium and any font with Chinese characters, and set CHROMIUM to the path of its program.';
    throw new StepFailed('browser', help);
  }
  const env = { DEBIAN_FRONTEND: 'noninteractive' };
  await step('read package lists', 'apt-get', ['update'], env);
  await step(`install ${missing.join(', ')}`, 'apt-get', ['install', '-y', '--no-install-recommends', ...missing], env);
}

/** Runs a step that counts as one check. */
async function check(run) {
  try {
    await run();
    passed++;
  } catch (error) {
    failed++;
    throw error;
  }
}

/** Runs a test step and counts its tests. */
async function tests(title, args, env) {
  const report = join(work, `${title}.json`);
  const vitest = ['node_modules/vitest/vitest.mjs', 'run', ...args, '--reporter=default', '--reporter=json'];
  try {
    await step(title, process.execPath, [...vitest, `--outputFile.json=${report}`], env);
  } finally {
    const counts = existsSync(report) ? JSON.parse(readFileSync(report, 'utf8')) : { numPassedTests: 0 };
    passed += counts.numPassedTests;
    failed += counts.success ? 0 : Math.max(1, counts.numFailedTests ?? 0);
  }
}

try {
  await installPackages();
  await installBrowser();
  await check(buildContent);
  await check(() => npm('types', 'run', 'types'));
  await check(() => npm('lint', 'run', 'lint'));
  await tests('unit tests', []);
  const built = join(work, 'dist');
  await check(() => buildGame(built));
  await tests('browser runs', ['--config', 'tests/browser/vitest.config.ts'], { BUILT: built });
  console.log(`${passed} passed, ${failed} failed`);
} catch (error) {
  fail(error, `${passed} passed, ${Math.max(1, failed)} failed`);
}
