/**
 * The game under test lives at noon on a Wednesday, so that no run meets the change of days at 05:00, a closed mode or
 * the end of a season.
 */

/** Milliseconds that the game's clock is ahead. Servers and test workers inherit it; 0 without `setClockToNoon`. */
export const clockAhead = (): number => Number(process.env.CLOCK_AHEAD ?? 0);

export function setClockToNoon(): void {
  process.env.CLOCK_AHEAD = String(new Date(2026, 0, 7, 12).getTime() - Date.now());
}

/** Also runs in the page, so it uses nothing from outside. */
export function shiftClock(ahead: number): void {
  const { now } = Date;
  Date.now = () => now() + ahead;
}
