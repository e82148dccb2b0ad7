/** Local hour at which a game day begins. */
const START_HOUR = 5;
const MS_PER_DAY = 86_400_000;

/** Returns the calendar day number, regardless of how many hours each day has. */
const dayNumber = (date: Date): number => Date.UTC(date.getFullYear(), date.getMonth(), date.getDate()) / MS_PER_DAY;

/** Returns the number of game days from `opening` to `now`, inclusive. */
export function openDayOf(opening: number, now: number): number {
  const [from, to] = [new Date(opening), new Date(now)];
  const days = Math.max(0, dayNumber(to) - dayNumber(from));
  return days + 1 - Number(from.getHours() >= START_HOUR) + Number(to.getHours() >= START_HOUR);
}

/** Returns the start of the next game day as a timestamp in milliseconds. */
export function nextGameDay(now: number): number {
  const date = new Date(now);
  const isOver = date.getHours() >= START_HOUR;
  return new Date(date.getFullYear(), date.getMonth(), date.getDate() + Number(isOver), START_HOUR).getTime();
}
