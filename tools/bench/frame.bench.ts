import type { Browser } from 'playwright-core';
import { launchBrowser } from '#tests/browser/browser';
import { GamePage } from '#tests/browser/GamePage';
import { startServer } from '#tests/browser/server';
import type { BenchLine } from './BenchLine';
import { median, scriptClock } from './scriptTime';

const LIMIT = 1.2;
/** Each visit compiles the scripts anew, and not always equally well. */
const VISITS = 6;
const WARM_UP = 30;
const ROUNDS = 30;
/** Frames per side and round. The number is low, so that a busy machine slows both sides alike. */
const FRAMES = 20;

interface Round {
  /** Milliseconds per frame on the engine. */
  readonly time: number;
  /** The engine's time divided by that of the drawing libraries alone. */
  readonly ratio: number;
}

/** Script time of a frame with 400 moving sprites, 60 texts and 20 animated models. */
export async function benchFrame(): Promise<BenchLine[]> {
  const server = await startServer();
  const browser = await launchBrowser();
  try {
    const rounds: Round[] = [];
    for (let i = 0; i < VISITS; i++) rounds.push(...(await visit(browser, server.address)));
    const time = median(rounds.map((round) => round.time));
    const ratio = median(rounds.map((round) => round.ratio));
    return [
      {
        name: 'Script time of a crowded frame',
        value: `${time.toFixed(2)} ms, ${ratio.toFixed(2)} times that of the drawing libraries alone`,
        limit: `${LIMIT} times`,
        ok: ratio <= LIMIT,
      },
    ];
  } finally {
    await browser.close();
    server.end();
  }
}

async function visit(browser: Browser, address: string): Promise<Round[]> {
  const { page, errors } = await GamePage.open(browser, new URL('tools/bench/', address).href, { size: [750, 1334] });
  await page.waitForFunction(() => globalThis.runFrames, undefined, { timeout: 60_000 });
  const clock = await scriptClock(page);
  const measure = async (side: 'engine' | 'direct') => {
    const before = await clock();
    await page.evaluate(([name, count]) => runFrames!(name, count), [side, FRAMES] as const);
    return ((await clock()) - before) / FRAMES;
  };
  const rounds: Round[] = [];
  for (let i = 0; i < WARM_UP + ROUNDS; i++) {
    const time = await measure('engine');
    rounds.push({ time, ratio: time / (await measure('direct')) });
  }
  await page.close();
  if (errors.length > 0) throw new Error(errors.join('\n'));
  return rounds.slice(WARM_UP);
}
