import { expect, test } from 'vitest';
import { develop } from '#server/features/gm/developed';
import { readContent } from '#server/game/content';
import { Game } from '#server/game/Game';
import { passSecond } from '#server/game/moments';
import { DAY } from './Career';
import { usualDay } from './routines';
import { SimulatedPlayer } from './SimulatedPlayer';

const pack = readContent('public');

/**
 * Sets the machine's clock ahead by a day, a month and ten years, and plays there. Then it sets the clock back, if asked
 * to. Returns what can be done on each following day.
 */
function playAfterJourneys(returns: boolean): string[][] {
  const machine = { now: new Date(2026, 0, 5, 9).getTime() };
  const log = (...words: unknown[]): never => {
    throw new Error(words.join(' '), { cause: words.at(-1) });
  };
  const game = new Game({ ...pack, log, now: () => machine.now, random: () => 0.3 });
  const me = new SimulatedPlayer(game, 1);
  develop(me.player);

  function playDay(): string[] {
    me.stayAway(0);
    return Object.entries(usualDay).flatMap(([name, move]) => (move(me) ? name : []));
  }

  return [1, 30, 3653].map((days) => {
    machine.now += 1000 * DAY * days;
    playDay();
    if (returns) machine.now -= 1000 * DAY * days;
    passSecond(game);
    machine.now += 1000 * DAY;
    return playDay();
  });
}

test('after the clock was ahead and is set back, the next day brings all that it would have brought', () => {
  expect(playAfterJourneys(true)).toEqual(playAfterJourneys(false));
});
