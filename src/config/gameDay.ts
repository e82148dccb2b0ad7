/** Local hour at which a game day begins. */
const START_HOUR = 5;
const MS_PER_DAY = 86_400_000;

/** Counts calendar days, however long each of them is. */
const dayNumber = (date: Date): number => Date.UTC(date.getFullYear(), date.getMonth(), date.getDate()) / MS_PER_DAY;

/** Game days from the one of the opening to the one of `now`, both counted. */
export function openDayOf(opening: number, now: number): number {
  const [from, to] = [new Date(opening), new Date(now)];
  const days = Math.max(0, dayNumber(to) - dayNumber(from));
  return days + 1 - Number(from.getHours() >= START_HOUR) + Number(to.getHours() >= START_HOUR);
}

/** When the next game day begins, in milliseconds. */
export function nextGameDay(now: number): number {
  const date = new Date(now);
  const isOver = date.getHours() >= START_HOUR;
  return new Date(date.getFullYear(), date.getMonth(), date.getDate() + Number(isOver), START_HOUR).getTime();
}
