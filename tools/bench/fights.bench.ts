import { mapValues } from 'es-toolkit';
import type { Browser, CDPSession, Page } from 'playwright-core';
import { takeOverFrames } from '#tests/browser/clock';
import { enterCity } from '#tests/browser/enterCity';
import { GamePage } from '#tests/browser/GamePage';
import { newPlayer } from '#tests/browser/players';
import type { BenchLine } from './BenchLine';
import { countHostTimers, countNodes, countOnCard, heapKilobytes } from './counts';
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
/**
 * Which effects, drops and elite monsters are loaded differs from wave to wave by up to half a megabyte, so each
 * measurement is the median of several, with some waves before each.
 */
const LOOKS = 3;
const WAVES_BEFORE_LOOK = 5;
/** The field runs in long frames, so that its waves pass faster than in real time. */
const FIELD_FRAME_MS = 100;
/** Only one field frame in this many is drawn, since drawing takes longer than the fight itself. */
const FRAMES_PER_DRAWING = 5;
/** Allowed growth. Pools still grow a little with the busiest wave so far, but a leak in every wave breaks these. */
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
  await page.evaluate(takeOverFrames, false);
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
  await page.evaluate(takeOverFrames, false);
  const monsters = await fightWaves(page, WARM_UP_WAVES);
  const before = await usualHoldings(page, devtools, monsters);
  await fightWaves(page, WAVES);
  const after = await usualHoldings(page, devtools, monsters);
  return (Object.keys(GROWTH_LIMITS) as (keyof typeof GROWTH_LIMITS)[]).map((kind) => ({
    name: `${kind === 'heapKb' ? 'heap in kB' : kind} after ${WAVES} waves in the field`,
    value: `${after[kind] - before[kind]} more`,
    limit: `${GROWTH_LIMITS[kind]} more`,
    ok: after[kind] - before[kind] <= GROWTH_LIMITS[kind],
  }));
}

/**
 * Stops at the start of a run to the next wave and returns the monsters that are loaded. With `monsters` it goes on until
 * the same ones are loaded again: elite monsters, bosses and summons come and go, and the model of each takes more
 * memory than a leak may.
 */
const fightWaves = (page: Page, waves: number, monsters = ''): Promise<string> =>
  page.evaluate(
    async ([count, milliseconds, framesPerDrawing, wanted]) => {
      const field = m.battle_m.fieldFightCtrl;
      const isMonster = (url: string) => /\/(mon|boss)_\w+\.lh$/.test(url) && engine.loader.isLoaded(url);
      const loaded = () => [...m.resMgr.getCacheMap().keys()].filter(isMonster).sort().join();
      for (let wave = 0, framesInWave = 0, frames = 0; ; ) {
        const wasRunning = field.isInFrontFieldRuning;
        await runFrame(milliseconds, ++frames % framesPerDrawing === 0);
        if (!field.isInFrontFieldRuning || wasRunning) {
          if (++framesInWave > 10_000) throw new Error(`wave ${wave} does not end`);
          continue;
        }
        framesInWave = 0;
        if (++wave < count || (wanted && wanted !== loaded())) continue;
        // What a frame leaves for the drawing must not count as growth.
        await runFrame(milliseconds, true);
        return loaded();
      }
    },
    [waves, FIELD_FRAME_MS, FRAMES_PER_DRAWING, monsters] as const,
  );

async function usualHoldings(page: Page, devtools: CDPSession, monsters: string) {
  const looks: Awaited<ReturnType<typeof holdings>>[] = [];
  while (looks.length < LOOKS) {
    await fightWaves(page, WAVES_BEFORE_LOOK, monsters);
    looks.push(await holdings(page, devtools));
  }
  return mapValues(looks[0]!, (_, kind) => median(looks.map((look) => look[kind])));
}

async function holdings(page: Page, devtools: CDPSession) {
  const nodes = await countNodes(devtools);
  const heapKb = await heapKilobytes(devtools);
  const counts = await page.evaluate(() => ({ ...onCard, timers: engine.timer.size + hostTimers.size }));
  return { heapKb, nodes, ...counts };
}
