import { retry } from 'es-toolkit';
import { FileRefused } from '#assets';

const RETRIES = 2;
const FIRST_PAUSE_MS = 500;
const TICK_MS = 1000;
const SILENT_TICKS = 10;
/** Statuses that refuse a request only for the moment: "Request Timeout" and "Too Many Requests". */
const FOR_NOW: readonly number[] = [408, 429];

const running = new Set<XMLHttpRequest>();

/**
 * A slow line keeps some downloads waiting, so only silence on all of them counts. It is counted in ticks, because a page
 * that is busy for seconds receives nothing either, and misses most of its ticks.
 */
let silentTicks = 0;
let watch: ReturnType<typeof setInterval> | undefined;

function tick(): void {
  if (++silentTicks < SILENT_TICKS) return;
  for (const attempt of running) attempt.abort();
}

function hear(): void {
  silentTicks = 0;
}

// Scripts and sounds take the same line, and the browser may keep the downloads waiting for them.
new PerformanceObserver(hear).observe({ type: 'resource' });

/** The forms in which a file can be had. */
interface Forms {
  readonly text: string;
  readonly arraybuffer: ArrayBuffer;
  readonly blob: Blob;
}

/**
 * Fetches a file and converts it with `read`. Bad connections break downloads off or stall them, so there are three
 * tries, with a growing pause between them.
 */
export const download = <F extends keyof Forms, T = Forms[F]>(
  url: string,
  form: F,
  read: (file: Forms[F]) => T | Promise<T> = (file) => file as T,
): Promise<T> =>
  retry(async () => tryOnce(url, form, read), {
    retries: RETRIES,
    delay: (attempts) => FIRST_PAUSE_MS * 3 ** attempts,
    shouldRetry: (error) => !(error instanceof FileRefused),
  });

async function tryOnce<F extends keyof Forms, T>(
  url: string,
  form: F,
  read: (file: Forms[F]) => T | Promise<T>,
): Promise<T> {
  // With `fetch`, the page would have to handle each piece to hear of it. That holds up slow phones for half a second.
  const attempt = new XMLHttpRequest();
  running.add(attempt);
  hear();
  watch ??= setInterval(tick, TICK_MS);
  try {
    return await read(await send(attempt, url, form));
  } finally {
    running.delete(attempt);
    if (running.size === 0) {
      clearInterval(watch);
      watch = undefined;
    }
  }
}

const send = <F extends keyof Forms>(attempt: XMLHttpRequest, url: string, form: F): Promise<Forms[F]> =>
  new Promise((done, failed) => {
    attempt.open('GET', url);
    attempt.responseType = form;
    // Whatever the server says: some take every text for Latin.
    if (form === 'text') attempt.overrideMimeType('text/plain; charset=utf-8');
    attempt.onprogress = hear;
    attempt.onerror = () => failed(new Error(`${url}: the connection has failed`));
    attempt.onabort = () => failed(new Error(`${url}: the download has stalled`));
    attempt.onload = () => {
      const { status, response } = attempt;
      // There is no response if the memory is full.
      if (status >= 200 && status < 300 && response !== null) done(response);
      else {
        const isRefused = status >= 400 && status < 500 && !FOR_NOW.includes(status);
        failed(new (isRefused ? FileRefused : Error)(`${url}: ${status}`));
      }
    };
    attempt.send();
  });
