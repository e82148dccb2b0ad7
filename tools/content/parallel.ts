import { fork } from 'node:child_process';
import { availableParallelism } from 'node:os';
import { fileURLToPath } from 'node:url';
import type { Progress } from './output';

export type Job = readonly [name: string, key: string];

/** Hands the jobs out to several processes, which run the module that lies beside this one. */
export async function inParallel(module: string, jobs: readonly Job[], progress: Progress): Promise<void> {
  const waiting = [...jobs];
  const run = (): Promise<void> =>
    new Promise((done, failed) => {
      const worker = fork(fileURLToPath(new URL(module, import.meta.url)));
      const next = (): void => {
        const job = waiting.shift();
        if (job) progress(job[0]);
        if (job) worker.send(job);
        else worker.disconnect();
      };
      worker.on('message', next);
      worker.on('exit', (code) => (code ? failed(new Error(`${module} failed`)) : done()));
      next();
    });
  await Promise.all(Array.from({ length: Math.min(availableParallelism(), jobs.length) }, run));
}

/** For such a module: does a job for each message. */
export function work(job: (name: string, key: string) => Promise<void>): void {
  process.on('message', async ([name, key]: Job) => {
    await job(name, key);
    process.send?.('done');
  });
}
