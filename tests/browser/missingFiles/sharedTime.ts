declare global {
  /** In the page: lets a second pass on the server. */
  var passSecond: () => Promise<void>;
}

/**
 * Runs in the page, after `takeOverFrames` and `takeOverTimers`. From now on page and server share the time that the
 * frames take, and it stands still while a reply or a file is on its way. So a slow machine changes nothing.
 */
export function shareTime(): void {
  const SECOND = 1000;
  const frame = runFrame;
  let now = Date.now();
  let ahead = 0;
  Date.now = () => now;
  globalThis.runFrame = async (milliseconds, isDrawn) => {
    // A shorter timeout than this is real.
    while (engine.loader.running > 0 || m.netMgr.isBusy) await new Promise((done) => setTimeout(done, 2));
    now += milliseconds;
    for (ahead += milliseconds; ahead >= SECOND; ahead -= SECOND) await passSecond();
    await frame(milliseconds, isDrawn);
  };
}
