import { type DisplayNode, timer } from '#engine';
import { WaitChangeUIView } from '#src/ui/wait/WaitChangeUIView';
import { isReachable } from './Shade';

/** Waits until `start` calls its argument or the signal aborts. `start` returns a cleanup function. */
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

/** Waits in real time, unaffected by fight speed. */
export const pause = (ms: number | undefined, signal: AbortSignal): Promise<void> =>
  ms && ms > 0
    ? until(signal, (done) => {
        const id = setTimeout(done, ms);
        return () => clearTimeout(id);
      })
    : Promise.resolve();

export const endOfFrame = (): Promise<void> => new Promise((done) => timer.callLater(done, done));

const LOOK_EVERY = 250;
/** Timeouts for a missing node: longer if it has not appeared yet, since its screen may still be loading. */
const PATIENCE = { unseen: 4000, seen: 1000 };

/**
 * Calls back once a tap is no longer expected, because the node is hidden or the player has moved on another way.
 * Returns a function that stops watching.
 */
export function onceNeedless(node: DisplayNode, hasGoneOn: () => boolean, callback: () => void): () => void {
  let missing = 0;
  let patience = PATIENCE.unseen;
  const id = setInterval(() => {
    // Behind a wait for the server or for another map, the node is still to come.
    if (m.uiMgr.isShowing(WaitChangeUIView)) return;
    if (node.wasDrawn) patience = PATIENCE.seen;
    missing = node.wasDrawn ? 0 : missing + LOOK_EVERY;
    if (missing >= patience || (hasGoneOn() && !isReachable(node))) callback();
  }, LOOK_EVERY);
  return () => clearInterval(id);
}
