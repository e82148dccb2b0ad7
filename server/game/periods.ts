/** Returns the same time of day some days later, also when the clocks change in between. */
export function daysLater(time: number, days: number): number {
  const date = new Date(time);
  return date.setDate(date.getDate() + days);
}

/**
 * Returns the start of the current period in milliseconds. Periods begin daily at `hour`, or weekly if `weekday` is
 * given.
 */
export function periodStart(now: number, hour: number, weekday?: number): number {
  const date = new Date(now);
  const days = weekday === undefined ? 0 : (date.getDay() - weekday + 7) % 7;
  const start = new Date(date.getFullYear(), date.getMonth(), date.getDate() - days, hour);
  if (start.getTime() > now) start.setDate(start.getDate() - (weekday === undefined ? 1 : 7));
  return start.getTime();
}
