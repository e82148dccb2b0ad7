import { countBy, maxBy } from 'es-toolkit';
import type { Browser, CDPSession, Page } from 'playwright-core';
import { takeOverFrames } from '#tests/browser/clock';
import { enterCity } from '#tests/browser/enterCity';
import { GamePage } from '#tests/browser/GamePage';
import { newPlayer } from '#tests/browser/newPlayer';
import { type BenchLine, growthLine } from './BenchLine';
import { countHostTimers, countNodes, countOnCard, emptyPools, heapKilobytes } from './counts';
import { onRelease } from './onRelease';
import { median, scriptClock } from './scriptTime';

const FRAME_MS = 1000 / 60;
const MEDIAN_LIMIT_MS = 4;
const SLOWEST_LIMIT_MS = 16;
/** The measurement ends after this many frames, or with the fight. */
const MOST_FRAMES = 900;
/** Players as strong as the measured one. There are enough of them that the arena offers no bot. */
const RIVALS = [...'甲乙丙丁戊己庚辛'];

/** Waves that fill the pools before the measurement, and measured waves. */
const WARM_UP_WAVES = 40;
const WAVES = 200;
/** The most waves until the usual monsters are on the field again. They are at every second wave. */
const MOST_EXTRA_WAVES = 60;
/** The field runs in long frames, so that its waves pass faster than in real time. */
const FIELD_FRAME_MS = 100;
/** Only one field frame in this many is drawn, since drawing takes longer than the fight itself. */
const FRAMES_PER_DRAWING = 5;
/** Allowed growth. A leak in every wave breaks these. */
const GROWTH_LIMITS = { heapKb: 300, nodes: WAVES / 4, textures: 5, geometries: WAVES / 4, timers: 10 };

/** Fights of a developed player in the production build. */
export function benchFights(): Promise<BenchLine[]> {
  return onRelease(async (browser, address) => [
    ...(await inCity(browser, address, true, (game) => arenaFrames(game, address))),
    ...(await inCity(browser, address, false, fieldGrowth)),
  ]);
}

async function inCity(
  browser: Browser,
  address: string,
  fillsPixels: boolean,
  measure: (game: GamePage) => Promise<BenchLine[]>,
): Promise<BenchLine[]> {
  const game = await GamePage.open(browser, address, { query: { antialias: 'off', resolution: '0.25' }, fillsPixels });
  await enterCity(await game.ready());
  const lines = await measure(game);
  await game.page.close();
  if (game.errors.length > 0) throw new Error(game.errors.join('\n'));
  return lines;
}

/** Five heroes against five, with effects and numbers, from the first step of the fight on. */
async function arenaFrames({ page, stage }: GamePage, address: string): Promise<BenchLine[]> {
  for (const [index, name] of RIVALS.entries()) {
    const rival = await newPlayer(address, `Rival${index}`, `对手${name}`);
    await rival.gm('develop');
    rival.socket.close();
  }
  await stage.click('text=竞技场');
  await stage.click('btn_challenge');
  const isRunning = () => !m.battle_m.cmdFightCtrl.isFightEnd && m.ecsCtrl.getEnemys().length > 0;
  await page.waitForFunction(isRunning, undefined, { timeout: 60_000 });
  await page.evaluate(takeOverFrames, 0);
  const fighters = await page.evaluate(() => m.ecsCtrl.getSelfTeam().length + m.ecsCtrl.getEnemys().length);
  if (fighters < 10) throw new Error(`only ${fighters} heroes fight`);

  const clock = await scriptClock(page);
  const times: number[] = [];
  while (times.length < MOST_FRAMES && (await page.evaluate(isRunning))) {
    const before = await clock();
    // The clock counts only scripts that the page starts itself, hence the timeout.
    await page.evaluate((ms) => new Promise((done) => setTimeout(() => done(runFrame(ms, true)))), FRAME_MS);
    times.push((await clock()) - before);
  }
  const slowest = times.toSorted((a, b) => a - b)[Math.floor(times.length * 0.99)]!;
  return [
    timeLine(`the median of ${times.length} frames`, median(times), MEDIAN_LIMIT_MS),
    timeLine('the slowest frame of a hundred', slowest, SLOWEST_LIMIT_MS),
  ];
}

const timeLine = (frame: string, time: number, limit: number): BenchLine => ({
  name: `Script time of five against five, ${frame}`,
  value: `${time.toFixed(2)} ms`,
  limit: `${limit} ms`,
  ok: time <= limit,
});

/** An idle game stays open for hours, so nothing may pile up from wave to wave. */
async function fieldGrowth({ page }: GamePage): Promise<BenchLine[]> {
  const devtools = await page.context().newCDPSession(page);
  await page.evaluate(countOnCard);
  await page.evaluate(countHostTimers);
  if (!(await page.evaluate(() => m.battle_m.showMatchUI()))) throw new Error('the field could not be entered');
  await page.evaluate(takeOverFrames, 0);
  await page.evaluate(freeUnusedMonsters);
  const usualMonsters = mostFrequent(await fightWaves(page, WARM_UP_WAVES));
  const usualHoldings = async (waves: number) => {
    await fightWaves(page, waves, usualMonsters);
    return holdings(page, devtools);
  };
  const before = await usualHoldings(1);
  const after = await usualHoldings(WAVES);
  return (Object.keys(GROWTH_LIMITS) as (keyof typeof GROWTH_LIMITS)[]).map((kind) =>
    growthLine(
      `${kind === 'heapKb' ? 'heap in kB' : kind} after ${WAVES} waves in the field`,
      after[kind] - before[kind],
      GROWTH_LIMITS[kind],
    ),
  );
}

/**
 * Runs in the page. The field loads all its monsters ahead and frees each after its first wave, which may come late for
 * a boss. Here those without a wave are freed soon, so that they don't hide what grows meanwhile.
 */
function freeUnusedMonsters(): void {
  const files: ReadonlyMap<string, unknown> = Reflect.get(engine.loader, 'loaded');
  for (const url of files.keys()) {
    if (!/\/(mon|boss)_\w+\.lh$/.test(url)) continue;
    m.resMgr.retainRes(url);
    m.resMgr.releaseRes(url);
  }
}

const mostFrequent = (values: readonly string[]): string => {
  const counts = Object.entries(countBy(values, (value) => value));
  return maxBy(counts, ([, count]) => count)![0];
};

/**
 * Stops at the start of a run to the next wave and returns a description of the monsters at the end of each wave: how many
 * fighters there are besides the heroes, and which models are loaded. With `monsters` it goes on until the description
 * is the same again: elite monsters and bosses come alone, and six monsters take more memory than a leak may.
 */
const fightWaves = (page: Page, waves: number, monsters = ''): Promise<string[]> =>
  page.evaluate(
    async ([count, mostExtra, milliseconds, framesPerDrawing, wanted]) => {
      const field = m.battle_m.fieldFightCtrl;
      const files: ReadonlyMap<string, unknown> = Reflect.get(engine.loader, 'loaded');
      const seen: string[] = [];
      for (let framesInWave = 0, frames = 0; ; ) {
        const wasRunning = field.isInFrontFieldRuning;
        await runFrame(milliseconds, ++frames % framesPerDrawing === 0);
        if (!field.isInFrontFieldRuning || wasRunning) {
          if (++framesInWave > 10_000) throw new Error(`wave ${seen.length} does not end`);
          continue;
        }
        framesInWave = 0;
        const loaded = [...files.keys()].filter((url) => /\/(mon|boss)_\w+\.lh$/.test(url));
        const onField = m.ecsCtrl.world.getEntityCount() - m.ecsCtrl.getSelfTeam().length;
        seen.push([onField, ...loaded.sort()].join());
        if (seen.length < count) continue;
        if (wanted && wanted !== seen.at(-1)) {
          if (seen.length < count + mostExtra) continue;
          throw new Error(`the usual monsters no longer come: ${wanted}, but ${seen.at(-1)}`);
        }
        // What a frame leaves for the drawing must not count as growth.
        await runFrame(milliseconds, true);
        return seen;
      }
    },
    [waves, MOST_EXTRA_WAVES, FIELD_FRAME_MS, FRAMES_PER_DRAWING, monsters] as const,
  );

async function holdings(page: Page, devtools: CDPSession) {
  await page.evaluate(emptyPools);
  const nodes = await countNodes(devtools);
  const heapKb = await heapKilobytes(devtools);
  const counts = await page.evaluate(() => ({ ...onCard, timers: engine.timer.size + hostTimers.size }));
  return { heapKb, nodes, ...counts };
}
