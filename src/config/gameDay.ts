import { localZone, timeAt, type Zone } from './timeZone';

/** A game day begins at 05:00 in the server's time zone. */
const START_MS = 5 * 3_600_000;
const MS_PER_DAY = 86_400_000;

/** Numbers the game days, regardless of how many hours each has. */
const dayNumber = (time: number, zone: Zone): number => Math.floor((time + zone(time) - START_MS) / MS_PER_DAY);

/** Returns the number of game days from `opening` to `now`, inclusive. */
export const openDayOf = (opening: number, now: number, zone = localZone): number =>
  1 + Math.max(0, dayNumber(now, zone) - dayNumber(opening, zone));

/** Returns the start of the next game day as a timestamp in milliseconds. */
export const nextGameDay = (now: number, zone = localZone): number =>
  timeAt((dayNumber(now, zone) + 1) * MS_PER_DAY + START_MS, zone);
