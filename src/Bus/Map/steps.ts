import { type DisplayNode, type Point, timer } from '#engine';

/** Plays an effect to its end. */
export const played = (effect: number, parent: DisplayNode, at: Point): Promise<void> =>
  new Promise((done) => {
    m.ueMgr.show(effect, parent, at, done);
  });

/** Never done once the owner's timers are cleared. */
export const waited = (ms: number, owner: object): Promise<void> =>
  new Promise((done) => {
    timer.once(ms, owner, done);
  });
