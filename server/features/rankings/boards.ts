/** The server's ranking boards: all players with a score, best first. */

import { memoize, sortBy } from 'es-toolkit';
import { allWins } from '#server/features/arena/season';
import { isContender, rivalsOf } from '#server/features/duels/rivals';
import { totalPower } from '#server/features/heroes/attributes';
import { highestLevel } from '#server/features/heroes/Hero';
import { handle } from '#server/game/handlers';
import type { Player } from '#server/game/Player';
import type { World } from '#server/game/World';
import { RaceMsg } from '#src/proto';

/**
 * Caps the list that is sent, not the ranking itself: a player at place 73 still learns that
 * place.
 */
const MOST_TOLD = 50;

/** Rows of cfg_ranking. */
export const Board = { level: 101, power: 102, wins: 104, achievements: 105 } as const;

type Score = (player: Player) => number;

const scores = new Map<number, Score>([
  [Board.level, highestLevel],
  [Board.power, totalPower],
  [Board.wins, allWins],
]);

/** Registers a board. Players with a score of 0 are not listed. */
export const addBoard = (id: number, score: Score): void => void scores.set(id, score);

/**
 * A board without a registered score gives 0 for everybody, so its ranking is empty. Rounding down
 * comes before the check for 0, so a score of 0.9 is not listed either.
 */
export const scoreOn = (board: number, player: Player): number => Math.floor(scores.get(board)?.(player) ?? 0);

export interface Placed {
  readonly player: Player;
  readonly score: number;
}

export function rankingOf(world: World, board: number): Placed[] {
  rivalsOf(world);
  const placed = world.players.filter(isContender).map((player) => ({ player, score: scoreOn(board, player) }));
  // Sorting may ask for the same player's power many times, so it is worked out once per player.
  // The cache lives for this call only, and the next ranking sees new values.
  const powerOf = memoize(totalPower);
  // Negated values sort from high to low. Equal scores are ordered by total power.
  return sortBy(
    placed.filter(({ score }) => score > 0),
    [({ score }) => -score, ({ player }) => -powerOf(player)],
  );
}

handle(RaceMsg.ranking, (player, { id }) => {
  const ranking = rankingOf(player.world, id);
  // An unlisted player gets -1 here, which becomes rank_id 0 below, and the lookup at -1 finds
  // nothing and gives score 0.
  const own = ranking.findIndex((placed) => placed.player === player);
  return {
    role_list: ranking.slice(0, MOST_TOLD).map(({ player: { id: role_id, nickname, headIcon }, score }, index) => ({
      role_id,
      name: nickname,
      hero_type_id: headIcon,
      rank: index + 1,
      score,
    })),
    rank_id: own + 1,
    score: ranking[own]?.score ?? 0,
  };
});
