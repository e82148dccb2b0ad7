/*
 * Keeps the talent stones that lie unused in a player's bag, grouped by kind, each with an id of
 * its own. New stones come in through the handler registered with the bag, and worn ones return
 * through putBack. A stone is first looked up by id, and the object found is then handed to
 * takeOut. Within a kind the order is that of arrival, which dropSome relies on.
 */
import { keepApart } from '#server/features/bag/index';
import { keptState } from '#server/game/keptState';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import type { Id } from '#src/proto';

/**
 * Stones of one kind share their row and differ only in id.
 */
export interface TalentStone {
  readonly id: number;
  /** Row of cfg_talentStone. */
  readonly kind: number;
}

/** Column `type` of cfg_item. */
const TALENT_STONE = 15;

/** The stones that no hero wears, by kind. */
const stonesOf = keptState('talents.stones', (_: Player) => new Map<number, TalentStone[]>());

export const stoneRow = ({ game }: Player, kind: number) =>
  game.tables.cfg_talentStone.row(kind) ?? refuse(Code.noSuchItem);

export const stoneBagMessage = (player: Player) => ({
  stone_list: Array.from(stonesOf(player), ([base_id, stones]) => ({
    base_id,
    gemstone_id: stones.map(({ id }) => id),
  })),
});

export const stoneInBag = (player: Player, id: Id): TalentStone =>
  [...stonesOf(player).values()].flat().find((stone) => stone.id === id) ?? refuse(Code.noSuchItem);

export const countOf = (player: Player, kind: number): number => stonesOf(player).get(kind)?.length ?? 0;

/**
 * Stones are added at the end of their kind's list, so one that was just taken off a hero counts
 * as the newest.
 */
export function putBack(player: Player, ...stones: readonly TalentStone[]): void {
  const bag = stonesOf(player);
  for (const stone of stones) bag.set(stone.kind, [...(bag.get(stone.kind) ?? []), stone]);
}

export function takeOut(player: Player, stone: TalentStone): void {
  // The comparison is by object, not by id, so the stone must come from this bag, as stoneInBag
  // returns it.
  keepOnly(player, stone.kind, (one) => one !== stone);
}

/** Removes stones of a kind, newest first. */
export function dropSome(player: Player, kind: number, count: number): void {
  // With 5 stones and a count of 2, rest is 3 and places 0 to 2 stay. A count of 5 or more removes
  // them all.
  const rest = countOf(player, kind) - count;
  keepOnly(player, kind, (_, place) => place < rest);
}

function keepOnly(player: Player, kind: number, stays: (stone: TalentStone, place: number) => boolean): void {
  const bag = stonesOf(player);
  const rest = (bag.get(kind) ?? []).filter(stays);
  // A kind without stones loses its entry, so the bag message lists no empty kinds.
  if (rest.length > 0) bag.set(kind, rest);
  else bag.delete(kind);
}

keepApart(TALENT_STONE, {
  add(player, items) {
    // The item id serves as the kind. An entry with a count of 3 becomes three stones with
    // different ids.
    const stones = items.flatMap(([kind, count]) =>
      Array.from({ length: count }, (): TalentStone => ({ id: player.game.nextId(), kind })),
    );
    putBack(player, ...stones);
  },
});
