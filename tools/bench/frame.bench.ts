import { launchBrowser } from '../../tests/browser/browser';
import { GamePage } from '../../tests/browser/GamePage';
import { startServer } from '../../tests/browser/server';
import type { BenchLine } from './BenchLine';

const LIMIT = 1.3;

/** Script time of a frame with 400 moving sprites, 60 texts and 20 animated figures. */
export async function benchFrame(): Promise<BenchLine[]> {
  const server = await startServer();
  const browser = await launchBrowser();
  try {
    const { page, errors } = await GamePage.open(browser, `${server.address}tools/bench/`, { size: [750, 1334] });
    const times = await page.waitForFunction(() => globalThis.frameTimes, undefined, { timeout: 180_000 });
    const { engine, ratio } = (await times.jsonValue())!;
    if (errors.length > 0) throw new Error(errors.join('\n'));
    return [
      {
        name: 'Script time of a crowded frame',
        value: `${engine.toFixed(2)} ms, ${ratio.toFixed(2)} times that of the drawing libraries alone`,
        limit: `${LIMIT} times`,
        ok: ratio <= LIMIT,
      },
    ];
  } finally {
    await browser.close();
    server.end();
  }
}
