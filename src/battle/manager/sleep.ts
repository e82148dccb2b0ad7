import { timer } from '#engine';

/** Waits in engine time, which slow motion stretches. */
export const sleep = (ms: number): Promise<void> => new Promise((done) => timer.once(ms, {}, () => done()));
