/*
 * Runs `download` against scripted answers under fake timers, so that pauses and stalls of many
 * seconds pass at once. `XMLHttpRequest` is replaced by `RequestOnFetch`, and each test puts its
 * own `fetch` underneath, which hands out one listed answer per request.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { download } from './download';
import { RequestOnFetch } from './testRequest';

type Answer = (signal: AbortSignal) => Response | Promise<Response>;

const text = (): Response => new Response('text');
const missing = (): Response => new Response('', { status: 404 });
const limited = (): Response => new Response('', { status: 429 });
const overloaded = (): Response => new Response('', { status: 503 });

/** Sends a piece every `ms`, then the end, or nothing more if `isEndless`. */
function pieces(ms: number, count: number, isEndless = false): Answer {
  return (signal) => {
    const body = new ReadableStream({
      async start(output) {
        // Without this, the reader of an endless body would wait forever after an abort.
        signal.addEventListener('abort', () => output.error(signal.reason));
        for (let sent = 0; sent < count; sent++) {
          await new Promise((later) => setTimeout(later, ms));
          output.enqueue(new TextEncoder().encode('.'));
        }
        if (!isEndless) output.close();
      },
    });
    return new Response(body);
  };
}

/**
 * The status is already 200 when the body fails, so this is a broken connection and not a refusal.
 */
const broken: Answer = () =>
  new Response(
    new ReadableStream({
      start(output) {
        output.enqueue(new Uint8Array(1));
        output.error(new TypeError('network error'));
      },
    }),
  );

beforeEach(() => {
  vi.useFakeTimers();
  vi.stubGlobal('XMLHttpRequest', RequestOnFetch);
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

/** Returns the file's text or 'failed', and the number of requests. */
async function get(...answers: Answer[]): Promise<[result: string, requests: number]> {
  const fetch = vi.fn(async (_url: string, { signal }: { signal: AbortSignal }) => answers.shift()!(signal));
  vi.stubGlobal('fetch', fetch);
  // The `catch` is attached before the timers run, so a failure in between is not reported as an
  // unhandled rejection.
  const loading = download('a.txt', 'text').catch(() => 'failed');
  // This ends only if `download` clears its watch interval after the last request; a timer that
  // repeats forever would make the call throw.
  await vi.runAllTimersAsync();
  return [await loading, fetch.mock.calls.length];
}

// The file that stalls falls silent after 200 ms and is aborted after ten ticks of a second. The
// slow one leaves gaps of 9 seconds, just below that limit, so it may take 45 seconds with a
// single request.
test.each<{ name: string; answers: Answer[]; expected: [string, number] }>([
  { name: 'breaks off twice', answers: [broken, broken, text], expected: ['text', 3] },
  { name: 'breaks off again and again', answers: [broken, broken, broken], expected: ['failed', 3] },
  { name: 'is refused by a busy server', answers: [overloaded, text], expected: ['text', 2] },
  { name: 'is refused for the moment', answers: [limited, text], expected: ['text', 2] },
  { name: 'does not exist', answers: [missing], expected: ['failed', 1] },
  { name: 'stalls', answers: [pieces(100, 2, true), text], expected: ['text', 2] },
  { name: 'arrives slowly', answers: [pieces(9000, 5)], expected: ['.....', 1] },
])('a file that $name', async ({ answers, expected }) => {
  expect(await get(...answers)).toEqual(expected);
});

test('a download that waits for others on a slow line has not stalled', async () => {
  // The second file is silent for 35 seconds, far beyond the limit, but the first one's pieces
  // every 4 seconds keep resetting the count that both share.
  const answers = [pieces(4000, 10), pieces(35_000, 1)];
  vi.stubGlobal('fetch', async (_url: string, { signal }: { signal: AbortSignal }) => answers.shift()!(signal));
  const loading = ['a', 'b'].map((url) => download(url, 'text'));
  await vi.runAllTimersAsync();
  expect(await Promise.all(loading)).toEqual(['..........', '.']);
});
