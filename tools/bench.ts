/** `npm run bench`: prints what has a limit, and fails when one is broken. */
import { fork } from 'node:child_process';
import { readdirSync } from 'node:fs';
import { join } from 'node:path';

/** Every part of the program keeps its own in files beside its code. */
const files = ['tools', 'src', 'server'].flatMap((folder) =>
  readdirSync(folder, { recursive: true, encoding: 'utf8' })
    .filter((file) => file.endsWith('.bench.ts'))
    .sort()
    .map((file) => join(folder, file)),
);

/** In a process of its own: what others leave in memory and in the compiler would spoil the figures. */
const run = (file: string): Promise<number | null> =>
  new Promise((done) => fork('tools/bench/part.ts', [file]).once('close', done));

let failed = false;
for (const file of files) if ((await run(file)) !== 0) failed = true;
process.exit(failed ? 1 : 0);
