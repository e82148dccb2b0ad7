declare global {
  /** In the page: runs one frame right away, advancing the game's time by `milliseconds`. */
  var runFrame: (milliseconds: number, isDrawn?: boolean) => Promise<void>;
}

/**
 * Runs in the page. Takes over the frames, so that animations end after a number of frames and not after a time: the
 * tour is then as fast as the machine allows, and sees the same on a busy one. Left alone, the game nearly stands still.
 */
export function takeOverFrames(): void {
  const IDLE_PAUSE_MS = 250;
  const IDLE_STEP_MS = 17;
  let now = performance.now();
  let waiting: FrameRequestCallback[] = [];
  let idleFrame: ReturnType<typeof setTimeout> | undefined;
  let draws = false;

  // Drawing is most of a frame's work. The stage must not know that it is left out, or it takes its nodes for hidden.
  const { stage } = engine;
  const update = stage.update.bind(stage);
  stage.update = (milliseconds) => {
    stage.renderingEnabled = true;
    update(milliseconds);
    stage.renderingEnabled = draws;
  };

  globalThis.requestAnimationFrame = (callback) => waiting.push(callback);
  globalThis.cancelAnimationFrame = () => {};
  globalThis.runFrame = async (milliseconds, isDrawn = false) => {
    draws = isDrawn;
    clearTimeout(idleFrame);
    now += milliseconds;
    const due = waiting;
    waiting = [];
    for (const callback of due) callback(now);
    idleFrame = setTimeout(runFrame, IDLE_PAUSE_MS, IDLE_STEP_MS);
    await new Promise((done) => setTimeout(done));
  };
  // The browser's last pending frame sets the game's clock.
  idleFrame = setTimeout(() => {
    now = performance.now();
    void runFrame(IDLE_STEP_MS);
  }, IDLE_PAUSE_MS);
}

/** Runs in the page, after `takeOverFrames`. Makes what keeps real time, such as guides and walks, follow the frames too. */
export function takeOverTimers(): void {
  /** A shorter delay only yields to the browser. */
  const SHORTEST_MS = 10;
  const [frame, realTimeout, realClear] = [runFrame, setTimeout, clearTimeout];
  const timers = new Map<number, { readonly run: () => void; readonly period?: number; at: number }>();
  let now = performance.now();
  let lastId = 1e9;

  const add = (run: () => void, delay: number, period?: number): number => {
    timers.set(++lastId, { run, period, at: now + delay });
    return lastId;
  };
  const clear = (id: number) => timers.delete(id) || realClear(id);
  performance.now = () => now;
  Object.assign(globalThis, {
    setTimeout: (run: (...args: unknown[]) => void, delay = 0, ...args: unknown[]) =>
      delay < SHORTEST_MS || Object.is(run, runFrame)
        ? realTimeout(run, delay, ...args)
        : add(() => run(...args), delay),
    setInterval: (run: () => void, period: number) => add(run, period, period),
    clearTimeout: clear,
    clearInterval: clear,
  });
  globalThis.runFrame = (milliseconds, isDrawn) => {
    now += milliseconds;
    for (const [id, timer] of timers) {
      if (timer.at > now) continue;
      if (timer.period === undefined) timers.delete(id);
      else timer.at = now + timer.period;
      timer.run();
    }
    return frame(milliseconds, isDrawn);
  };
}

/** Runs in the page. Draws one frame; if it fills its pixels, returns them as a PNG file in base64. */
export function drawOneFrame(fillsPixels: boolean): string {
  // The ripples of the last taps would be in the picture.
  if (m.ueMgr.ueroot) m.ueMgr.ueroot.visible = false;
  skipsDrawing = !fillsPixels;
  void runFrame(20, true);
  skipsDrawing = true;
  return fillsPixels ? document.querySelector('canvas')!.toDataURL().split(',')[1]! : '';
}
