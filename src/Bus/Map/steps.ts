import { type DisplayNode, type Point, timer } from '#engine';

/** Plays an effect and resolves when it ends. */
export const played = (effect: number, parent: DisplayNode, at: Point): Promise<void> =>
  new Promise((done) => {
    m.ueMgr.show(effect, parent, at, done);
  });

/** Resolves after `ms`. It never resolves if the owner's timers are cleared first. */
export const waited = (ms: number, owner: object): Promise<void> =>
  new Promise((done) => {
    timer.once(ms, owner, done);
  });
