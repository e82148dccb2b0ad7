/*
 * Keeps the stones that a player owns but no hero wears, and answers questions about them: which
 * one has an id, how many more fit, what they yield when decomposed. A stone moves between this
 * bag and a hero's hole as the same object, and the callers have to take it out of one place as
 * they put it into the other.
 */
import { keptState } from '#server/game/keptState';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import { sumPairs } from '#server/game/sumPairs';
import type { Pair } from '#src/config/rows/Row';
import type { Id } from '#src/proto';

export interface Stone {
  readonly id: number;
  /** Row of cfg_energystone. */
  readonly kind: number;
}

/** Row of cfg_general. */
const CAPACITY = 24;

/** The stones that no hero wears. */
export const stoneBagOf = keptState('energyStones.stoneBag', (_: Player) => ({
  stones: [] as Stone[],
  decomposesByItself: false,
  /** Selects the qualities that are decomposed automatically, from 1. */
  choice: 1,
}));

export const stoneRow = ({ game }: Player, { kind }: Pick<Stone, 'kind'>) =>
  game.tables.cfg_energystone.row(kind) ?? refuse(Code.noSuchItem);

export const stoneMessage = ({ id, kind }: Stone) => ({ id, item_id: kind });

export function stoneBagMessage(player: Player) {
  const { stones, decomposesByItself, choice } = stoneBagOf(player);
  return { stone_list: stones.map(stoneMessage), auto_decompose: decomposesByItself, rare: choice };
}

export const stoneInBag = (player: Player, id: Id): Stone =>
  stoneBagOf(player).stones.find((stone) => stone.id === id) ?? refuse(Code.noSuchItem);

/**
 * Compares the objects themselves, so pass stones taken from the bag, not copies with the same id.
 * The bag gets a new array, and one read earlier still holds the removed stones.
 */
export function removeStones(player: Player, gone: readonly Stone[]): void {
  const bag = stoneBagOf(player);
  bag.stones = bag.stones.filter((stone) => !gone.includes(stone));
}

/**
 * Negative if the bag holds more than its capacity.
 */
export const room = (player: Player): number =>
  (player.game.st.generalCfg(CAPACITY) ?? 0) - stoneBagOf(player).stones.length;

export function demandRoom(player: Player): void {
  if (room(player) < 1) refuse(Code.stoneBagFull);
}

/** Returns the items gained by decomposing the stones. */
export const shardsOf = (player: Player, stones: readonly Pick<Stone, 'kind'>[]): Pair[] =>
  sumPairs(stones.flatMap((stone) => stoneRow(player, stone).resolve_item.slice(0, 1)));
