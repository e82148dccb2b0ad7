/** Repeats a part of the start-up, at the player's request, until it succeeds. */
export function insist(load: (end: (isOk: boolean) => void) => void, done: () => void): void {
  load((isOk) => (isOk ? done() : offerRetry(() => insist(load, done))));
}

/** Loads files without which the start-up cannot go on. */
export const loadNeeded = (urls: readonly string[], done: () => void): void =>
  insist((end) => void m.resMgr.loadWhole(urls).then(end), done);
