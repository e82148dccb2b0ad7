import { type DisplayNode, timer } from '#engine';
import { isReachable } from './Shade';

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
/** A screen may still be on its way; one that was there is gone after a moment without it. */
const PATIENCE = { unseen: 4000, seen: 1000 };

/**
 * Calls back when nobody will tap the node any more: it isn't shown, or the player has gone on by another way. Answers how
 * to stop looking.
 */
export function onceNeedless(node: DisplayNode, hasGoneOn: () => boolean, callback: () => void): () => void {
  let missing = 0;
  let patience = PATIENCE.unseen;
  const id = setInterval(() => {
    if (node.wasDrawn) patience = PATIENCE.seen;
    missing = node.wasDrawn ? 0 : missing + LOOK_EVERY;
    if (missing >= patience || (hasGoneOn() && !isReachable(node))) callback();
  }, LOOK_EVERY);
  return () => clearInterval(id);
}
