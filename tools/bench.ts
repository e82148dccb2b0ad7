/** `npm run bench`: prints all measurements, and fails if one exceeds its limit. */
import { fork } from 'node:child_process';
import { readdirSync } from 'node:fs';
import { join } from 'node:path';

/** Benchmarks live beside the code that they measure. */
const files = ['tools', 'src', 'server'].flatMap((folder) =>
  readdirSync(folder, { recursive: true, encoding: 'utf8' })
    .filter((file) => file.endsWith('.bench.ts'))
    .sort()
    .map((file) => join(folder, file)),
);

/** Each file runs in its own process, since the heap and JIT state left by others would distort the results. */
const run = (file: string): Promise<number | null> =>
  new Promise((done) => fork('tools/bench/part.ts', [file]).once('close', done));

let failed = false;
for (const file of files) if ((await run(file)) !== 0) failed = true;
process.exit(failed ? 1 : 0);
