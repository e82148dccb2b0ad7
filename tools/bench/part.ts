/** Runs the measurements of one "*.bench.ts" file. */
import { resolve } from 'node:path';
import { pathToFileURL } from 'node:url';
import type { BenchLine } from './BenchLine';

const part: Record<string, () => Promise<BenchLine[]>> = await import(pathToFileURL(resolve(process.argv[2]!)).href);

let isFine = true;
for (const bench of Object.values(part)) {
  for (const { name, value, limit, ok } of await bench()) {
    console.log(`${ok ? '✓' : '✗'} ${name}: ${value}${limit ? ` (at most ${limit})` : ''}`);
    // One failed measurement makes this false for good, yet the loop goes on, so later results are
    // still printed before the process exits with 1.
    isFine &&= ok;
  }
}
process.exit(isFine ? 0 : 1);
