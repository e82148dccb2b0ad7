/*
 * Moves a test server's clock through one whole season and compares the leader's score at several
 * points of it.
 */
import { expect, test } from 'vitest';
import { startTestServer } from '#server/testServer';
import { boardOf, seasonOf } from './season';

test('bots climb the board over the whole season', async () => {
  const { game, clock, enter } = await startTestServer();
  await enter('ann');
  // The game's clock never goes back, so the next season is watched from its first hour.
  clock.now = 1000 * seasonOf(game).end;
  const { begin, end } = seasonOf(game);
  const bestAt = (share: number): number => {
    clock.now = 1000 * (begin + share * (end - begin));
    return boardOf(game, seasonOf(game))[0]?.role_rank_score ?? 0;
  };
  const [first, half, last] = [bestAt(0.001), bestAt(0.5), bestAt(0.999)];
  expect(first, 'one victory is more').toBeLessThan(60);
  expect(half).toBeGreaterThan(1500);
  // Bots climb in proportion to the time passed, so 0.999 against 0.5 gives about 1.998 times the
  // score.
  expect(last).toBeGreaterThan(1.9 * half);
  // The clock now stands at `end`, so `seasonOf` opens the next season.
  bestAt(1);
  expect(seasonOf(game).lastBoard[0]?.role_rank_score).toBeGreaterThanOrEqual(last);
});
