import { type DisplayNode, timer } from '#engine';

/**
 * Waits until `start` calls its argument, or the signal ends everything. `start` answers how to stop waiting for it.
 */
export function until(signal: AbortSignal, start: (done: () => void) => () => void): Promise<void> {
  if (signal.aborted) return Promise.resolve();
  return new Promise((resolve) => {
    let stop: (() => void) | undefined;
    const end = (): void => {
      signal.removeEventListener('abort', end);
      stop?.();
      resolve();
    };
    signal.addEventListener('abort', end);
    stop = start(end);
  });
}

/** Real time, which no fight slows down. */
export const pause = (ms: number | undefined, signal: AbortSignal): Promise<void> =>
  ms && ms > 0
    ? until(signal, (done) => {
        const id = setTimeout(done, ms);
        return () => clearTimeout(id);
      })
    : Promise.resolve();

export const endOfFrame = (): Promise<void> => new Promise((done) => timer.callLater(done, done));

const LOOK_EVERY = 250;
/** A list that is filled anew takes its cells away for a moment. */
const LOST_AFTER = 1000;

/** Calls back once the node hasn't been shown for a while: its screen was closed. Answers how to stop looking. */
export function onceLost(node: DisplayNode, callback: () => void): () => void {
  let unseen = 0;
  const id = setInterval(() => {
    unseen = node.wasDrawn ? 0 : unseen + LOOK_EVERY;
    if (unseen >= LOST_AFTER) callback();
  }, LOOK_EVERY);
  return () => clearInterval(id);
}
