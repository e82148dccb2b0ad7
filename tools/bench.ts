/** `npm run bench`: prints what has a limit, and fails when one is broken. */
import { readdirSync } from 'node:fs';
import { resolve } from 'node:path';
import { launchBrowser } from '../tests/browser/browser';
import { GamePage } from '../tests/browser/GamePage';
import { startServer } from '../tests/browser/server';
import type { BenchLine } from './bench/BenchLine';

const FRAME_LIMIT = 1.3;

/** Script time of a frame with 400 moving sprites, 60 texts and 20 animated figures. */
async function benchFrame(): Promise<BenchLine[]> {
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
        limit: `${FRAME_LIMIT} times`,
        ok: ratio <= FRAME_LIMIT,
      },
    ];
  } finally {
    await browser.close();
    server.end();
  }
}

/** Every part of the program keeps its own in a file beside its code. */
async function benchParts(): Promise<BenchLine[]> {
  const lines: BenchLine[] = [];
  const files = readdirSync('src', { recursive: true, encoding: 'utf8' }).filter((file) => file.endsWith('.bench.ts'));
  for (const file of files.sort()) {
    const part: Record<string, () => Promise<BenchLine[]>> = await import(resolve('src', file));
    for (const bench of Object.values(part)) lines.push(...print(await bench()));
  }
  return lines;
}

function print(lines: BenchLine[]): BenchLine[] {
  for (const { name, value, limit, ok } of lines) {
    console.log(`${ok ? '✓' : '✗'} ${name}: ${value}${limit ? ` (at most ${limit})` : ''}`);
  }
  return lines;
}

const lines = [...print(await benchFrame()), ...(await benchParts())];
process.exit(lines.every(({ ok }) => ok) ? 0 : 1);
