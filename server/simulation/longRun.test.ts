/** What only shows after weeks. */
import { range, sumBy } from 'es-toolkit';
import { expect, test } from 'vitest';
import { func } from '#content/features/tasks/ids';
import { bagOf } from '#server/features/bag/index';
import { rivalsOf } from '#server/features/duels/rivals';
import { Board } from '#server/features/rankings/boards';
import { readContent } from '#server/game/content';
import { ArenaMsg, RaceMsg, StageMsg } from '#src/proto';
import { Career, DAY, HOUR } from './Career';
import { fightInArena } from './moves/duels';
import { melt, wear } from './moves/equipment';
import { levelUp, recruit } from './moves/heroes';
import { exhaust } from './moves/Move';
import { winStage } from './moves/stages';
import type { SimulatedPlayer } from './SimulatedPlayer';

const pack = readContent('public');
/** Of the bag's 200 slots. */
const NEARLY_FULL = 180;

/** Plays on the first day until the function opens. */
function playTo(functionId: number): SimulatedPlayer {
  const career = new Career(pack, 1);
  // Playing stops as soon as the function is open. If that takes more than five hours, the test
  // fails here and not later for a less clear reason.
  expect(career.play(5 * HOUR, () => career.me.isOpen(functionId))).toBe(true);
  return career.me;
}

function grow(me: SimulatedPlayer): void {
  // Each move is repeated until it achieves nothing more before the next begins, so new heroes are
  // levelled and equipped before they fight for stages.
  for (const move of [recruit, levelUp, wear, winStage]) exhaust(me, move);
}

test('with automatic melting, and 回收 when the bag is nearly full, it has room for 60 days of idle income', () => {
  const me = playTo(func.autoMelt);
  me.ask(StageMsg.setAutoMelt, { is_auto: 1 });
  const refused = range(1, 61).filter(() => {
    // Two absences of 12 hours make a day. After a refusal, some skips the second one.
    const wasRefused = [1, 2].some(() => {
      me.stayAway(12 * HOUR);
      return !me.ask(StageMsg.collectHangUp, { id: 0 });
    });
    grow(me);
    // At 180 items nothing is melted, at 181 it is. So up to 20 slots are left for the next half
    // day, besides what automatic melting saves.
    if (bagOf(me.player).all.length > NEARLY_FULL) melt(me);
    return wasRefused;
  });
  expect(refused).toEqual([]);
});

test('whoever uses the daily arena fights is always in the upper half of the season and of the wins', () => {
  const me = playTo(func.arena);
  // Places are compared with half the number of rivals, so the limit follows the size of the
  // world.
  const half = rivalsOf(me.player.world).length / 2;
  const places = range(1, 29).map((day) => {
    me.ask(StageMsg.collectHangUp, { id: 0 });
    grow(me);
    exhaust(me, fightInArena);
    // The bots must not gain more while somebody is online.
    me.wait(HOUR);
    // Missing arena data leads to place 0, which fails the check below instead of passing as a
    // good place.
    const { rank_num = 0 } = me.ask(ArenaMsg.REQ_MAIN_DATA, {})!.arena_data ?? {};
    const { rank_id } = me.ask(RaceMsg.ranking, { id: Board.wins })!;
    // Together with the hour online this makes exactly one day, so the rounds do not drift.
    me.stayAway(DAY - HOUR);
    return { day, season: rank_num, wins: rank_id };
  });
  // A player without a score, or without a win, has place 0.
  expect(places.filter(({ season, wins }) => [season, wins].some((place) => place < 1 || place > half))).toEqual([]);
});

test('the arena bots gain as much in an hour with somebody online as in one without', () => {
  const { me } = new Career(pack, 1);
  // Measures the sum of all listed scores before and after the time passes, so shifts between
  // places do not matter.
  const gainIn = (pass: () => void): number => {
    const scores = () => sumBy(me.ask(ArenaMsg.REQ_GET_RANK, {})!.rank_data, ({ role_rank_score }) => role_rank_score);
    const before = scores();
    pass();
    return scores() - before;
  };
  // Both hours pass for the same player, the one online first, so the second starts from the
  // scores that the first has left.
  const [online, offline] = [gainIn(() => me.wait(HOUR)), gainIn(() => me.stayAway(HOUR))];
  // Without this, two hours in which nobody gains anything would count as equal.
  expect(online).toBeGreaterThan(0);
  // Each of the 50 scores is a whole number.
  expect(Math.abs(online - offline)).toBeLessThan(50);
});
