import { timer } from '#engine';

/** In the fight's own time, which slow motion stretches. */
export const waitFor = (ms: number): Promise<void> => new Promise((done) => timer.once(ms, {}, () => done()));
