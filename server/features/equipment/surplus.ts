/** What melts by itself: new equipment from the field for which neither a hero nor a recipe has a use. */
import { partition, sumBy } from 'es-toolkit';
import type { Stack } from '#server/features/bag/Store';
import type { Player } from '#server/game/Player';
import { isOutgrown } from './better';
import { isHottest, worthOf } from './melting';
import { missingHeroes, neededPieces, neededToCompose } from './needed';

/** Whether every piece of the kind is surplus, whatever its attributes. */
export const isUseless = (player: Player, kind: number): boolean =>
  worthOf(player, kind) > 0 &&
  missingHeroes(player) === 0 &&
  isOutgrown(player, kind) &&
  neededToCompose(player, kind) === 0;

/**
 * Returns which of the pieces melt, and what that brings: melting experience or, at the furnace's highest level, the
 * gold they sell for.
 */
export function meltSurplus(player: Player, pieces: readonly Stack[]) {
  const needed = neededPieces(player, pieces);
  const [melted, kept] = partition(pieces, ({ id, kind }) => worthOf(player, kind) > 0 && !needed.has(id));
  const isSold = isHottest(player);
  return {
    kept,
    melted,
    exp: isSold ? 0 : sumBy(melted, ({ kind }) => worthOf(player, kind)),
    gold: isSold ? sumBy(melted, ({ kind }) => player.game.st.GetItemData(kind)?.price?.[1] ?? 0) : 0,
  };
}
