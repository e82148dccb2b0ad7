import { launchBrowser } from '../../tests/browser/browser';
import { GamePage } from '../../tests/browser/GamePage';
import { startServer } from '../../tests/browser/server';
import type { BenchLine } from './BenchLine';
import { median, scriptClock } from './scriptTime';

const LIMIT = 1.3;
const WARM_UP = 20;
const ROUNDS = 100;
/** On each side in a round. Few, so that a busy machine slows both alike. */
const FRAMES = 20;

/** Script time of a frame with 400 moving sprites, 60 texts and 20 animated figures. */
export async function benchFrame(): Promise<BenchLine[]> {
  const server = await startServer();
  const browser = await launchBrowser();
  try {
    const { page, errors } = await GamePage.open(browser, `${server.address}tools/bench/`, { size: [750, 1334] });
    await page.waitForFunction(() => globalThis.runFrames, undefined, { timeout: 60_000 });
    const clock = await scriptClock(page);
    const measure = async (side: 'engine' | 'direct') => {
      const before = await clock();
      await page.evaluate(([name, count]) => runFrames!(name, count), [side, FRAMES] as const);
      return ((await clock()) - before) / FRAMES;
    };
    const times: number[] = [];
    const ratios: number[] = [];
    for (let round = 0; round < WARM_UP + ROUNDS; round++) {
      const [engine, direct] = [await measure('engine'), await measure('direct')];
      if (round < WARM_UP) continue;
      times.push(engine);
      ratios.push(engine / direct);
    }
    const [time, ratio] = [median(times), median(ratios)];
    if (errors.length > 0) throw new Error(errors.join('\n'));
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
