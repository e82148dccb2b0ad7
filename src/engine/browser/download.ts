import { retry } from 'es-toolkit';

const RETRIES = 2;
const FIRST_PAUSE_MS = 500;
const TICK_MS = 1000;
const SILENT_TICKS = 10;

/** The server has answered, so trying again would not help. */
class Refused extends Error {}

const running = new Set<AbortController>();

/**
 * A slow line keeps some downloads waiting, so only silence on all of them counts. It is counted in ticks, because a page
 * that is busy for seconds receives nothing either, and misses most of its ticks.
 */
let silentTicks = 0;
let watch: ReturnType<typeof setInterval> | undefined;

function tick(): void {
  if (++silentTicks < SILENT_TICKS) return;
  for (const attempt of running) attempt.abort(new Error('the download has stalled'));
}

function hear(): void {
  silentTicks = 0;
}

// Scripts and sounds take the same line, and the browser may keep the downloads waiting for them.
new PerformanceObserver(hear).observe({ type: 'resource' });

/**
 * Fetches a file and converts it with `read`. Bad connections break downloads off or stall them, so there are three
 * tries, with a growing pause between them.
 */
export const download = <T>(url: string, read: (response: Response) => Promise<T>): Promise<T> =>
  retry(() => tryOnce(url, read), {
    retries: RETRIES,
    delay: (attempts) => FIRST_PAUSE_MS * 3 ** attempts,
    shouldRetry: (error) => !(error instanceof Refused),
  });

async function tryOnce<T>(url: string, read: (response: Response) => Promise<T>): Promise<T> {
  const attempt = new AbortController();
  running.add(attempt);
  hear();
  watch ??= setInterval(tick, TICK_MS);
  try {
    const response = await fetch(url, { signal: attempt.signal });
    if (response.status >= 400 && response.status < 500) throw new Refused(`${url}: ${response.status}`);
    if (!response.ok) throw new Error(`${url}: ${response.status}`);
    return await read(new Response(response.body?.pipeThrough(countPieces()), response));
  } finally {
    running.delete(attempt);
    if (running.size === 0) {
      clearInterval(watch);
      watch = undefined;
    }
  }
}

const countPieces = () =>
  new TransformStream<Uint8Array, Uint8Array>({
    transform(piece, output) {
      hear();
      output.enqueue(piece);
    },
  });
