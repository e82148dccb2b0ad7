import { daysLater } from './periods';

const DAY = 86_400_000;
/** After a small correction of the machine's clock, the game just stays ahead by as much. */
const SMALL = 600_000;

/**
 * Returns how far the game must be ahead of the machine's clock to be at `reached` or later. These are whole days, so that
 * each day still begins at the same hour.
 */
export function leadOver(time: number, reached: number): number {
  const missing = reached - time;
  if (missing <= 0) return 0;
  for (let days = Math.floor(missing / DAY); ; days++) {
    const lead = daysLater(time, days) - time;
    if (lead + SMALL >= missing) return Math.max(lead, missing);
  }
}
