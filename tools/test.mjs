/** `npm test`: sets up what is missing, then checks everything; stops at the first failure. */
import { spawnSync } from 'node:child_process';
import { existsSync, readFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { hasWebKit } from '../tests/browser/hasWebKit.mjs';
import { buildContent, buildGame, fail, installPackages, npm, StepFailed, step, temporaryFolder } from './steps.mjs';

const work = temporaryFolder(join(tmpdir(), 'game-test-'));

/**
 * Both counts are shared by check and tests and printed at the end, on success as well as on
 * failure.
 */
let passed = 0;
let failed = 0;

/** Whether a command runs and succeeds. */
function works(command, ...args) {
  // The variable tells tsx which tsconfig to use, since here it is loaded through --import and not
  // started by its own command.
  const env = { ...process.env, TSX_TSCONFIG_PATH: 'tsconfig.tools.json' };
  // A program that cannot be started gives a status of null and no exception, so a missing command
  // counts as failing too.
  return spawnSync(command, args, { env, stdio: 'ignore' }).status === 0;
}

const hasBrowser = () => works(process.execPath, '--import', 'tsx', 'tests/browser/tryBrowser.ts');

/** Windows and macOS bring one. */
const hasChineseFont = () =>
  process.platform !== 'linux' || spawnSync('fc-list', [':lang=zh', 'family'], { encoding: 'utf8' }).stdout?.trim();

/** The browser tests need a browser and a font with Chinese characters. */
async function prepareBrowser() {
  const missing = [
    ...(hasBrowser() ? [] : ['chromium']),
    ...(hasChineseFont() ? [] : ['fonts-wqy-microhei', 'fontconfig']),
  ];
  if (missing.length === 0) return;
  // Windows has no getuid, so the comparison with 0 fails there and the help is shown, as it is
  // for any user but root.
  if (process.getuid?.() !== 0 || !works('apt-get', '--version')) {
    const help =
      `The browser runs need: ${missing.join(', ')}.\n` +
      `On Debian or Ubuntu: sudo apt-get install --no-install-recommends ${missing.join(' ')}\n` +
      'Elsewhere install Chrome, Edge or Chromium, and any font with Chinese characters. If the browser is in an ' +
      'unusual place, set CHROMIUM to the path of its program.';
    throw new StepFailed('browser', help);
  }
  const env = { DEBIAN_FRONTEND: 'noninteractive' };
  // The lists come first, because apt-get can only find packages that its local lists name.
  await step('read package lists', 'apt-get', ['update'], env);
  await step(`install ${missing.join(', ')}`, 'apt-get', ['install', '-y', '--no-install-recommends', ...missing], env);
}

/** Runs a step that counts as one check. */
async function check(run) {
  // The error is thrown on after counting, so that the outer catch ends the run and later steps do
  // not start.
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
    // This runs even if the step threw, so tests that passed before a failure still count. Without
    // a report there is no success field, which adds 0 passed and 1 failed. A report without
    // success that names 0 failed tests also adds 1, and one that names 3 adds 3.
    const counts = existsSync(report) ? JSON.parse(readFileSync(report, 'utf8')) : { numPassedTests: 0 };
    passed += counts.numPassedTests;
    failed += counts.success ? 0 : Math.max(1, counts.numFailedTests ?? 0);
  }
}

try {
  await installPackages();
  await prepareBrowser();
  await check(buildContent);
  await check(() => npm('types', 'run', 'types'));
  await check(() => npm('lint', 'run', 'lint'));
  await tests('unit tests', []);
  // The browser runs get this folder through BUILT, so the build has to come before them.
  const built = join(work, 'dist');
  await check(() => buildGame(built));
  await tests('browser runs', ['--config', 'tests/browser/vitest.config.ts'], { BUILT: built });
  if (!hasWebKit()) console.log('Left out: the run in WebKit, which needs webkit2gtk-driver and xvfb.');
  console.log(`${passed} passed, ${failed} failed`);
} catch (error) {
  // A failure outside check and tests, such as in installing packages, leaves failed at 0, so at
  // least 1 is reported.
  fail(error, `${passed} passed, ${Math.max(1, failed)} failed`);
}
