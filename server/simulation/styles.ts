/** The play styles of a simulated player. */

import { func } from '#content/features/tasks/ids';
import { highestLevel } from '#server/features/heroes/Hero';
import { type Career, HOUR } from './Career';
import { exhaust } from './moves/Move';
import { winStage } from './moves/stages';
import { followTask } from './moves/tasks';
import { grow } from './routines';

/** The first sitting ends with this stage. */
export const FIRST_SITTING = 30;
/** Needing more days than this counts as a dead end. */
const MOST_DAYS = 20;
/** A player gives up after this many defeats in a row. */
const ATTEMPTS = 5;

/** One long sitting, then half an hour a day. Returns whether all tasks and stages were done. */
export function playAsMeant(career: Career): boolean {
  career.play(5 * HOUR, () => career.stages >= FIRST_SITTING);
  return career.playDaily(MOST_DAYS);
}

/** Only collects the idle income and spends it, once a day. Returns whether the highest level was reached. */
export function idleToHighestLevel(career: Career, days: number): boolean {
  const { me, journal } = career;
  const isReached = () => highestLevel(me.player) === me.rows('cfg_herolvl').length;
  for (let day = 0; day < days && !isReached(); day++) {
    career.comeBackTomorrow();
    journal.update();
  }
  return isReached();
}

/** Does what the tasks of the first chapter ask for and upgrades nothing else. Returns the stages won. */
export function playWithoutGrowing(career: Career): number {
  const { me } = career;
  const firstChapter = me.rows('cfg_instanceplot').filter(({ chapter }) => chapter === 1).length;
  for (let defeats = 0; defeats < ATTEMPTS; ) {
    defeats = (career.stages < firstChapter ? followTask : winStage)(me) ? 0 : defeats + 1;
  }
  return career.stages;
}

/**
 * Leaves the tasks alone for some days to win stages and recruit heroes. Then it follows them, but spends whatever a
 * task hands out before the next one can ask for it. Returns whether all tasks and stages were done.
 */
export function playAwkwardly(career: Career, daysAhead: number): boolean {
  const { me } = career;
  career.play(HOUR, () => me.isOpen(func.field));
  for (let day = 0; day < daysAhead; day++) {
    do grow(me);
    while (exhaust(me, winStage));
    career.journal.update();
    career.comeBackTomorrow();
  }
  career.afterSuccess = grow;
  career.play(8 * HOUR, () => career.isFinished || career.journal.heldFor > HOUR / 2);
  return career.playDaily(MOST_DAYS);
}
