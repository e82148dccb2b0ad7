/** Which pieces of the bag go into recipes. */
import { sortBy } from 'es-toolkit';
import { canPay } from '#server/features/assets';
import type { Stack } from '#server/features/bag/Store';
import { bagOf } from '#server/features/bag/stores';
import { isFunctionOpen } from '#server/features/functions';
import { heroesOf } from '#server/features/heroes/Hero';
import type { Player } from '#server/game/Player';
import type { Id } from '#src/proto';
import { canWear, isOutgrown } from './better';
import { scoreOf } from './pieces';

/** Returns the weakest piece for each slot, which accepts some kinds. Slots without a piece are left out. */
export function weakestFor(player: Player, slots: readonly (readonly number[])[]): Stack[] {
  const left = sortBy(bagOf(player).all, [
    ({ refined = [] }) => refined.length,
    (piece) => scoreOf(player.game, piece),
  ]);
  return slots.flatMap((accepted) => {
    const place = left.findIndex(({ kind }) => accepted.includes(kind));
    return place < 0 ? [] : left.splice(place, 1);
  });
}

/** Returns the pieces from which the player could make something better right now. */
export function piecesToCompose(player: Player): ReadonlySet<Id> {
  const { cfg_compound, cfg_compoundAll } = player.game.tables;
  const recipes = [...cfg_compoundAll.rows.values()]
    .filter(({ open_id }) => isFunctionOpen(player, open_id))
    .flatMap(({ group_id }) => group_id.flatMap((id) => cfg_compound.row(id) ?? []));
  const pieces = recipes.flatMap(({ item_id: kind, equipments = [], props = [], cost }) => {
    const isWorthIt =
      equipments.length > 0 &&
      !isOutgrown(player, kind) &&
      heroesOf(player).some((hero) => canWear(player, hero, { id: 0, kind, count: 1 })) &&
      bagOf(player).has(props) &&
      canPay(player, cost ? [cost] : []);
    const found = isWorthIt ? weakestFor(player, equipments) : [];
    return found.length === equipments.length ? found : [];
  });
  return new Set(pieces.map(({ id }) => id));
}
