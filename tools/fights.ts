/** Plays fight modes by taps and keeps pictures of their fights and results. */
import { mkdirSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { parseArgs } from 'node:util';
import { build } from 'vite';
import { launchBrowser } from '#tests/browser/browser';
import { drawOneFrame, takeOverFrames, takeOverTimers } from '#tests/browser/clock';
import { fightModes } from '#tests/browser/fights/modes';
import { FightPlayer } from '#tests/browser/fights/playFight';
import { GamePage, PHONE } from '#tests/browser/GamePage';
import { startServer } from '#tests/browser/server';
import { LOCAL_MODE, temporaryFolder } from './steps.mjs';

const HELP = `tsx --tsconfig tsconfig.tools.json tools/fights.ts --out DIR [options] [modes…]
  --size 750x1334   size of the window
  --at 1,3,6        seconds after the fighters appear at which the fight's pictures are taken; "" for none
  --film 0.2        a picture every so many seconds from the first of those moments to the last
  --gm "develop 20" GM commands in place of the mode's own (may be repeated); a weaker player fights longer
  --jobs 2          modes played at the same time
  --built DIR       a production build to use; by default the sources are built first
Modes (all by default): ${Object.keys(fightModes).join(' ')}`;

const { values: options, positionals } = parseArgs({
  allowPositionals: true,
  options: {
    out: { type: 'string' },
    size: { type: 'string', default: '750x1334' },
    at: { type: 'string', default: '1,3,6' },
    film: { type: 'string' },
    gm: { type: 'string', multiple: true },
    jobs: { type: 'string', default: '2' },
    built: { type: 'string' },
    help: { type: 'boolean' },
  },
});
const { out } = options;
const names = positionals.length > 0 ? positionals : Object.keys(fightModes);
// Asking for help is a success; a missing folder or an unknown mode prints the same text but exits
// with 1.
if (options.help || !out || names.some((name) => !fightModes[name])) {
  console.log(HELP);
  process.exit(options.help ? 0 : 1);
}

async function buildSources(): Promise<string> {
  const outDir = temporaryFolder(join(tmpdir(), 'game-fights-'));
  await build({ mode: LOCAL_MODE, logLevel: 'error', build: { outDir, emptyOutDir: true } });
  return outDir;
}

if (out) mkdirSync(out, { recursive: true });
const server = await startServer(['--built', options.built ?? (await buildSources())]);
const browser = await launchBrowser();
const [width = 750, height = 1334] = options.size.split('x').map(Number);
/**
 * Empty parts are removed first, since `Number('')` would make "" a picture at 0 seconds. Without
 * `--film` the step is NaN, which leaves the named moments as they are.
 */
const moments = momentsOf(options.at.split(',').filter(Boolean).map(Number), Number(options.film));
/** A fight runs frame by frame, so that the pictures show the same moments on a busy machine. */
const FRAME_MS = 1000 / 30;

function momentsOf(named: readonly number[], step: number): readonly number[] {
  const [first, last] = [named.at(0), named.at(-1)];
  if (!step || first === undefined || last === undefined) return named;
  // With `--at 1,3,6 --film 0.5` this gives 11 moments: 1, 1.5 and so on up to 6. The 3 in the
  // middle has no influence.
  return Array.from({ length: Math.floor((last - first) / step) + 1 }, (_, index) => first + step * index);
}

/** Runs in the page. Plays on at about real speed until `pause` is called. */
function playOn(frameMs: number): void {
  // Each call installs its own `pause`, which ends the loop after the current frame and wait.
  let plays = true;
  globalThis.pause = () => {
    plays = false;
  };
  const wait = globalThis.realDelay;
  // The loop isn't awaited, so the call returns to the tool at once while the page plays on.
  void (async () => {
    while (plays) {
      await runFrame(frameMs, true);
      await wait(frameMs);
    }
  })();
}

declare global {
  /** In the page: stops `playOn`. */
  var pause: () => void;
  /** In the page: waits without the game's clock. */
  var realDelay: (milliseconds: number) => Promise<void>;
}

async function takeOver({ page }: GamePage): Promise<void> {
  await page.evaluate(() => {
    // The real `setTimeout` is kept before `takeOverTimers` runs; `playOn` needs it to wait in
    // real time. The GM button is removed so that it isn't in the pictures.
    const { setTimeout } = globalThis;
    globalThis.realDelay = (milliseconds) => new Promise((done) => setTimeout(done, milliseconds));
    engine.stage.findDeep('gmBtn')?.removeSelf();
  });
  await page.evaluate(takeOverFrames, 0);
  await page.evaluate(takeOverTimers);
}

/**
 * The page returns the frame as base64 text, which is decoded on writing.
 */
async function draw({ page }: GamePage, file: string): Promise<void> {
  writeFileSync(file, await page.evaluate(drawOneFrame, true), 'base64');
}

/**
 * Plays one mode and takes its pictures through two callbacks, one for the fight and one for the
 * result. A failure is reported and photographed but not thrown, so the remaining modes still get
 * their turn.
 */
async function photograph(player: FightPlayer, name: string): Promise<void> {
  const mode = fightModes[name]!;
  const file = (moment: string | number) => `${out}/${name}-${moment}.png`;
  const onFight = async (game: GamePage) => {
    // From here on frames run only when asked for, so the moments are counted exactly.
    await game.page.evaluate(() => pause());
    let now = 0;
    for (const seconds of moments) {
      // Counts from the time really played, so rounding to whole frames doesn't add up. For 1 and
      // 3 seconds it runs 30 frames, then 60 more.
      const frames = Math.round((seconds * 1000 - now) / FRAME_MS);
      now += frames * FRAME_MS;
      await game.page.evaluate(
        async ([count, milliseconds]) => {
          for (let frame = 0; frame < count; frame++) await runFrame(milliseconds, true);
        },
        [frames, FRAME_MS] as const,
      );
      // A fight that ends early gets no pictures for the later moments.
      if (await game.stage.shows(mode.result)) break;
      // Padding makes the names sort by time: 1 second becomes "001.0", or "01.00" with `--film`.
      await draw(game, file(seconds.toFixed(options.film ? 2 : 1).padStart(5, '0')));
    }
    // The page must play on by itself again, or the fight would stand still before its result.
    await game.page.evaluate(playOn, FRAME_MS);
  };
  const onResult = async (game: GamePage) => {
    // The result's frame and banner are still animating in.
    await game.page.evaluate(async (milliseconds) => {
      for (let time = 0; time < 1200; time += milliseconds) await runFrame(milliseconds, true);
    }, FRAME_MS);
    await draw(game, file('result'));
  };
  const start = Date.now();
  try {
    // A result may count down and close while its picture is taken.
    const played = { ...mode, player: options.gm ?? mode.player, statistics: undefined };
    // With `--at ""` no callbacks are passed, so not even the result is photographed.
    await player.play(played, moments.length > 0 ? { onFight, onResult } : {});
    console.log(`${name}: ${Math.round((Date.now() - start) / 1000)} s`);
  } catch (error) {
    process.exitCode = 1;
    console.error(`${name}: ${(error as Error).message}`);
    await player.game?.shot(file('failed'));
  }
  // `splice` empties the list, so that errors aren't reported again for the next mode played in
  // the same page.
  for (const error of player.game?.errors.splice(0) ?? []) console.error(`${name}, in the page: ${error}`);
}

async function work(): Promise<void> {
  const player = new FightPlayer(
    () => GamePage.open(browser, server.address, { size: [width, height], framesPerSecond: 10, userAgent: PHONE }),
    async (game) => {
      await takeOver(game);
      await game.page.evaluate(playOn, FRAME_MS);
    },
  );
  // All workers take names from the one shared list. `shift` runs without interruption, so no mode
  // is played twice.
  for (let name = names.shift(); name; name = names.shift()) await photograph(player, name);
  await player.game?.page.close();
}

await Promise.all(Array.from({ length: Number(options.jobs) }, work));
await browser.close();
// Without an argument, `exit` keeps the code 1 that a failed mode has set. It also ends the
// server, which isn't closed separately.
process.exit();
