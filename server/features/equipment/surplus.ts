/** What melts by itself: equipment from the field for which neither a hero nor a recipe has a use. */
import { countBy, groupBy, partition, sortBy, sumBy } from 'es-toolkit';
import type { Stack } from '#server/features/bag/Store';
import { bagOf } from '#server/features/bag/stores';
import { heroesOf } from '#server/features/heroes/Hero';
import { LARGEST_TEAM } from '#server/features/heroes/lineUp';
import { wantedPieces } from '#server/features/losses';
import type { Player } from '#server/game/Player';
import type { Id } from '#src/proto';
import { isOutgrown } from './better';
import { isHottest } from './melting';
import { scoreOf } from './pieces';

/** Returns how many pieces of a kind a recipe takes whose product could make a hero stronger. */
function neededToCompose(player: Player, kind: number): number {
  const counts = [...player.game.tables.cfg_compound.rows.values()].map(({ item_id, equipments = [] }) => {
    const slots = equipments.filter((accepted) => accepted.includes(kind)).length;
    return slots > 0 && !isOutgrown(player, item_id) ? slots : 0;
  });
  return Math.max(0, ...counts);
}

const isMeltable = ({ game }: Player, kind: number): boolean => (game.st.getEquipItem(kind)?.melting ?? 0) > 0;

/** Returns how many heroes have yet to join the team. */
const missingHeroes = (player: Player): number => LARGEST_TEAM - heroesOf(player).length;

/** Whether every piece of the kind is surplus, whatever its attributes. */
export const isUseless = (player: Player, kind: number): boolean =>
  isMeltable(player, kind) &&
  missingHeroes(player) === 0 &&
  isOutgrown(player, kind) &&
  neededToCompose(player, kind) === 0;

const partOf = ({ game }: Player, { kind }: Stack): number => game.st.getEquipItem(kind)?.parts ?? 0;

/** Returns the best pieces of each part that the team leaves, one for each hero who has yet to join it. */
function keptForNewHeroes(player: Player, pieces: readonly Stack[]): Id[] {
  const byPart = Object.values(groupBy(pieces, (piece) => partOf(player, piece)));
  return byPart.flatMap((same) =>
    sortBy(same, [(piece) => -scoreOf(player.game, piece)])
      .slice(0, missingHeroes(player))
      .map(({ id }) => id),
  );
}

/** Separates the pieces that can go from those that the player needs besides the rest of the bag. */
function sift(player: Player, pieces: readonly Stack[]): [surplus: Stack[], needed: Stack[]] {
  const parts = new Set(pieces.map((piece) => partOf(player, piece)));
  const others = bagOf(player).all.filter((piece) => parts.has(partOf(player, piece)) && !pieces.includes(piece));
  const all = [...others, ...pieces];
  const worthWearing = wantedPieces(player, all);
  const left = all.filter(({ id }) => !worthWearing.has(id));
  const wanted = new Set([...worthWearing, ...keptForNewHeroes(player, left)]);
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
