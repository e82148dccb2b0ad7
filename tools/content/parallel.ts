/** Work that takes long, done by as many processes as the machine runs at once. */
import { fork } from 'node:child_process';
import { availableParallelism } from 'node:os';
import { fileURLToPath } from 'node:url';
import type { Progress } from './output';
import type { Task } from './worker';

/** What to make and, where the result is kept for the next build, the key of its sources. */
export type Job = readonly [name: string, key?: string];

interface Order {
  readonly task: Task;
  readonly job: Job;
  readonly progress: Progress;
  done(): void;
  failed(error: Error): void;
}

/** What takes longest, or what others wait for, begins first. */
const ranks: readonly Task[] = ['model', 'portrait', 'sound', 'picture', 'effect', 'atlas'];

const waiting: Order[] = [];
let workers = 0;

/** Jobs of one task begin in their order. */
export async function inParallel(task: Task, jobs: readonly Job[], progress: Progress): Promise<void> {
  const results = jobs.map(
    (job) => new Promise<void>((done, failed) => waiting.push({ task, job, progress, done, failed })),
  );
  waiting.sort((a, b) => ranks.indexOf(a.task) - ranks.indexOf(b.task));
  while (waiting.length > 0 && workers < availableParallelism()) startWorker();
  await Promise.all(results);
}

/** Takes one job after the other and ends when none is left. */
function startWorker(): void {
  // Each worker keeps to its own core.
  const env = { ...process.env, VIPS_CONCURRENCY: '1' };
  const worker = fork(fileURLToPath(new URL('worker.ts', import.meta.url)), { env });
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
    order.progress(order.job[0]);
    worker.send([order.task, ...order.job]);
  };
  worker.on('message', next);
  worker.on('exit', () => order?.failed(new Error(`${order.task} ${order.job[0]} failed`)));
  next();
}
