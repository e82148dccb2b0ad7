import { debounce, retry } from 'es-toolkit';

const RETRIES = 2;
const FIRST_PAUSE_MS = 500;
const SILENCE_MS = 10_000;

/** The server has answered, so trying again would not help. */
class Refused extends Error {}

const running = new Set<AbortController>();

/** Called for every piece that arrives. A slow line keeps some downloads waiting, so only silence on all of them counts. */
const watchForSilence = debounce(() => {
  for (const attempt of running) attempt.abort(new Error('the download has stalled'));
}, SILENCE_MS);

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
  watchForSilence();
  try {
    const response = await fetch(url, { signal: attempt.signal });
    if (response.status >= 400 && response.status < 500) throw new Refused(`${url}: ${response.status}`);
    if (!response.ok) throw new Error(`${url}: ${response.status}`);
    return await read(new Response(response.body?.pipeThrough(countPieces()), response));
  } finally {
    running.delete(attempt);
    if (running.size === 0) watchForSilence.cancel();
  }
}

const countPieces = () =>
  new TransformStream<Uint8Array, Uint8Array>({
    transform(piece, output) {
      watchForSilence();
      output.enqueue(piece);
    },
  });
