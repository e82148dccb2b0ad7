declare global {
  /** In the page, after `takeOverFrames`: advances the game's clock by `milliseconds` and runs one frame right away. */
  var runFrame: (milliseconds: number, isDrawn?: boolean) => Promise<void>;
  /** In the page, after `takeOverFrames`: the speed at which the game goes on between frames that others run. */
  var idleSpeed: number;
}

/** Idle speed at which a game does not stand still between two looks, but nothing runs out either. */
export const CREEPING = 0.07;

/**
 * Runs in the page. Takes over its frames and its clock, so that animations and fights end after a number of frames and
 * not after a time: they are as fast as the machine allows, and run the same on a busy one. While nobody runs frames,
 * the game goes on at `speed`: 0 for measurements, 1 for real speed. Resolves once its loops wait for `runFrame`.
 */
export async function takeOverFrames(speed: number): Promise<void> {
  globalThis.idleSpeed = speed;
  const IDLE_PAUSE_MS = 100;
  const { requestAnimationFrame, setTimeout, clearTimeout } = window;
  let now = performance.now();
  let waiting: FrameRequestCallback[] = [];
  let idleFrame: number | undefined;
  let draws = false;

  // Drawing is most of a frame's work. The stage must not know that it is left out, or it takes its nodes for hidden.
  const { stage } = engine;
  const update = stage.update.bind(stage);
  stage.update = (milliseconds) => {
    stage.renderingEnabled = true;
    update(milliseconds);
    stage.renderingEnabled = draws;
  };

  // A message lets the server's replies in, without the 4 ms that a timeout takes.
  const { port1, port2 } = new MessageChannel();
  const pauses: (() => void)[] = [];
  port1.onmessage = () => pauses.shift()!();
  const pause = () =>
    new Promise<void>((done) => {
      pauses.push(done);
      port2.postMessage(0);
    });

  performance.now = () => now;
  globalThis.requestAnimationFrame = (callback) => waiting.push(callback);
  globalThis.cancelAnimationFrame = () => {};
  globalThis.runFrame = async (milliseconds, isDrawn = false) => {
    draws = isDrawn;
    clearTimeout(idleFrame);
    now += milliseconds;
    const due = waiting;
    waiting = [];
    for (const callback of due) callback(now);
    if (idleSpeed) idleFrame = setTimeout(() => runFrame(IDLE_PAUSE_MS * idleSpeed, true), IDLE_PAUSE_MS);
    await pause();
  };
  now = Math.max(now, await new Promise<number>((done) => requestAnimationFrame(done)));
  if (speed) void runFrame(0);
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
      delay < SHORTEST_MS ? realTimeout(run, delay, ...args) : add(() => run(...args), delay),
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
