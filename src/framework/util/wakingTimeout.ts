const TICK_MS = 1000;

/**
 * Like `setTimeout`, for whole seconds, but a time in which the page was too busy to receive anything counts as one
 * second at most. Returns a function that cancels it.
 */
export function wakingTimeout(ms: number, done: () => void): () => void {
  let left = ms;
  const tick = (): void => {
    left -= TICK_MS;
    if (left > 0) timeout = setTimeout(tick, TICK_MS);
    else done();
  };
  let timeout = setTimeout(tick, TICK_MS);
  return () => clearTimeout(timeout);
}
