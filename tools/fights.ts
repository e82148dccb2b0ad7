/** Plays fight modes by taps and keeps pictures of their fights and results. */
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { parseArgs } from 'node:util';
import { build } from 'vite';
import { launchBrowser } from '#tests/browser/browser';
import { fightModes } from '#tests/browser/fights/modes';
import { FightPlayer } from '#tests/browser/fights/playFight';
import { GamePage } from '#tests/browser/GamePage';
import { startServer } from '#tests/browser/server';

const HELP = `tsx --tsconfig tsconfig.tools.json tools/fights.ts --out DIR [options] [modes…]
  --size 750x1334   size of the window
  --at 1,3,6        seconds after the fighters appear at which the fight's pictures are taken; "" for none
  --gm "develop 20" GM commands in place of the mode's own (may be repeated); a weaker player fights longer
  --jobs 2          modes played at the same time
  --built DIR       a production build to use; by default the sources are built first
Modes (all by default): ${Object.keys(fightModes).join(' ')}`;

/** A desktop browser would keep the stage at 750 × 1334 whatever the window's size. */
const PHONE = 'Mozilla/5.0 (Linux; Android 14) Mobile';

const { values: options, positionals } = parseArgs({
  allowPositionals: true,
  options: {
    out: { type: 'string' },
    size: { type: 'string', default: '750x1334' },
    at: { type: 'string', default: '1,3,6' },
    gm: { type: 'string', multiple: true },
    jobs: { type: 'string', default: '2' },
    built: { type: 'string' },
  },
});
const { out } = options;
const names = positionals.length > 0 ? positionals : Object.keys(fightModes);
if (!out || names.some((name) => !fightModes[name])) {
  console.log(HELP);
  process.exit(1);
}

async function buildSources(): Promise<string> {
  const outDir = mkdtempSync(join(tmpdir(), 'game-fights-'));
  process.once('exit', () => rmSync(outDir, { recursive: true, force: true }));
  await build({ logLevel: 'error', build: { outDir, emptyOutDir: true } });
  return outDir;
}

const server = await startServer(['--built', options.built ?? (await buildSources())]);
const browser = await launchBrowser();
const [width = 750, height = 1334] = options.size.split('x').map(Number);
const moments = options.at.split(',').filter(Boolean).map(Number);

async function photograph(player: FightPlayer, name: string): Promise<void> {
  const mode = fightModes[name]!;
  const file = (moment: string | number) => `${out}/${name}-${moment}.png`;
  const onFight = async (game: GamePage) => {
    const start = Date.now();
    for (const [index, seconds] of moments.entries()) {
      await game.page.waitForTimeout(Math.max(0, start + 1000 * seconds - Date.now()));
      if (await game.stage.shows(mode.result)) return;
      await game.shot(file(index + 1));
    }
  };
  const onResult = async (game: GamePage) => {
    // The result's frame and banner are still animating in.
    await game.page.waitForTimeout(1200);
    await game.shot(file('result'));
  };
  const start = Date.now();
  try {
    await player.play({ ...mode, player: options.gm ?? mode.player }, moments.length > 0 ? { onFight, onResult } : {});
    console.log(`${name}: ${Math.round((Date.now() - start) / 1000)} s`);
  } catch (error) {
    process.exitCode = 1;
    console.error(`${name}: ${(error as Error).message}`);
    await player.game?.shot(file('failed'));
  }
  for (const error of player.game?.errors.splice(0) ?? []) console.error(`${name}, in the page: ${error}`);
}

async function work(): Promise<void> {
  const player = new FightPlayer(() =>
    GamePage.open(browser, server.address, { size: [width, height], framesPerSecond: 10, userAgent: PHONE }),
  );
  for (let name = names.shift(); name; name = names.shift()) await photograph(player, name);
  await player.game?.page.close();
}

await Promise.all(Array.from({ length: Number(options.jobs) }, work));
await browser.close();
process.exit();
