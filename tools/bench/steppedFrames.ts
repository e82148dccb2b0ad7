declare global {
  /** In the page, after `stepFrames`: advances the clock by `milliseconds` and runs one frame. */
  var nextFrame: (milliseconds: number) => void;
}

/**
 * Runs in the page. Takes over its frames and its clock, so that a fight runs the same on a slow machine as on a fast
 * one. Resolves once the game's loops wait for `nextFrame`.
 */
export async function stepFrames(): Promise<void> {
  const realFrame = requestAnimationFrame;
  let now = performance.now();
  let waiting: FrameRequestCallback[] = [];
  performance.now = () => now;
  globalThis.requestAnimationFrame = (callback) => waiting.push(callback);
  globalThis.nextFrame = (milliseconds) => {
    now += milliseconds;
    const due = waiting;
    waiting = [];
    for (const callback of due) callback(now);
  };
  const last = await new Promise(realFrame);
  now = Math.max(now, last);
}
