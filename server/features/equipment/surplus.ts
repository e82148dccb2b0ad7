/** What melts by itself: equipment from the field for which neither a hero nor a recipe has a use. */
import { countBy, partition, sumBy } from 'es-toolkit';
import type { Stack } from '#server/features/bag/Store';
import { bagOf } from '#server/features/bag/stores';
import { wantedPieces } from '#server/features/losses';
import type { Player } from '#server/game/Player';
import { isOutgrown } from './better';
import { isHottest } from './melting';

/** Returns how many pieces of a kind a recipe takes whose product could make a hero stronger. */
function neededToCompose(player: Player, kind: number): number {
  const counts = [...player.game.tables.cfg_compound.rows.values()].map(({ item_id, equipments = [] }) => {
    const slots = equipments.filter((accepted) => accepted.includes(kind)).length;
    return slots > 0 && !isOutgrown(player, item_id) ? slots : 0;
  });
  return Math.max(0, ...counts);
}

const isMeltable = ({ game }: Player, kind: number): boolean => (game.st.getEquipItem(kind)?.melting ?? 0) > 0;

/** Whether every piece of the kind is surplus, whatever its attributes. */
export const isUseless = (player: Player, kind: number): boolean =>
  isMeltable(player, kind) && isOutgrown(player, kind) && neededToCompose(player, kind) === 0;

/** Separates the pieces that can go from those that the player needs besides the rest of the bag. */
function sift(player: Player, pieces: readonly Stack[]): [surplus: Stack[], needed: Stack[]] {
  const partOf = ({ kind }: Stack) => player.game.st.getEquipItem(kind)?.parts;
  const parts = new Set(pieces.map(partOf));
  const others = bagOf(player).all.filter((piece) => parts.has(partOf(piece)) && !pieces.includes(piece));
  const wanted = wantedPieces(player, [...others, ...pieces]);
  const counts = countBy(others, ({ kind }) => kind);
  return partition(pieces, ({ id, kind }) => {
    if (wanted.has(id) || !isMeltable(player, kind)) return false;
    const count = counts[kind] ?? 0;
    counts[kind] = count + 1;
    return count >= neededToCompose(player, kind);
  });
}

/**
 * Returns which of the pieces melt, and what that brings: melting experience or, at the furnace's highest level, the
 * gold they sell for.
 */
export function meltSurplus(player: Player, pieces: readonly Stack[]) {
  const { st } = player.game;
  const [melted, kept] = sift(player, pieces);
  const isSold = isHottest(player);
  return {
    kept: kept.map((piece) => (piece.meltsLater ? piece : { ...piece, meltsLater: true })),
    melted,
    exp: isSold ? 0 : sumBy(melted, ({ kind }) => st.getEquipItem(kind)?.melting ?? 0),
    gold: isSold ? sumBy(melted, ({ kind }) => st.GetItemData(kind)?.price?.[1] ?? 0) : 0,
  };
}
