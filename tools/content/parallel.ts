/** Runs slow build jobs in a pool of worker processes. */
import { fork } from 'node:child_process';
import { existsSync, readFileSync } from 'node:fs';
import { availableParallelism } from 'node:os';
import { fileURLToPath } from 'node:url';
import { deserialize } from 'node:v8';
import { hashOf, keptFile, type Made, type Progress, write } from './output';
import { keyOfStep } from './sources';
import type { Task } from './worker';

/** The job's name, and a key that changes whenever its sources do. */
export type Job = readonly [name: string, sources: string];

interface Order {
  readonly task: Task;
  readonly name: string;
  /** The result's cache key. */
  readonly key: string;
  readonly progress: Progress;
  done(): void;
  failed(error: Error): void;
}

/** Tasks in order of priority: the slowest, and those that others wait for, start first. */
const ranks: readonly Task[] = ['models', 'portraits', 'sounds', 'pictures', 'effects', 'atlases'];

const waiting: Order[] = [];
let workers = 0;

/** Writes the jobs' files to public/. Only jobs without a cached result are run, those of one task in their order. */
export async function inParallel(task: Task, jobs: readonly Job[], progress: Progress): Promise<void> {
  const results = jobs.map(async ([name, sources]) => {
    const key = `${hashOf(keyOfStep(task), name, sources)}.made`;
    if (!existsSync(keptFile(key))) {
      await new Promise<void>((done, failed) => waiting.push({ task, name, key, progress, done, failed }));
    }
    const made: Made = deserialize(readFileSync(keptFile(key)));
    for (const [path, data] of Object.entries(made)) write(`public/${path}`, data);
  });
  waiting.sort((a, b) => ranks.indexOf(a.task) - ranks.indexOf(b.task));
  while (waiting.length > 0 && workers < availableParallelism()) startWorker();
  await Promise.all(results);
}

/** Starts a worker that runs jobs until none is left. */
function startWorker(): void {
  // Each worker uses a single core.
  const env = { ...process.env, VIPS_CONCURRENCY: '1' };
  const worker = fork(fileURLToPath(new URL('worker.js', import.meta.url)), {
    env,
    execArgv: ['--enable-source-maps'],
  });
  workers++;
  let order: Order | undefined;
  const next = (): void => {
    order?.done();
    order = waiting.shift();
    if (!order) {
      workers--;
      worker.disconnect();
      return;
    }
    order.progress(order.name);
    worker.send([order.task, order.name, order.key]);
  };
  worker.on('message', next);
  worker.on('exit', () => order?.failed(new Error(`${order.task} ${order.name} failed`)));
  next();
}
