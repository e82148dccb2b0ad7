import { partition } from 'es-toolkit';
import { demandRoomFor, giveGenes, siftGenes } from '#server/features/genes/gains';
import type { Player } from '#server/game/Player';
import { Refusal } from '#server/game/Refusal';
import { sumPairs } from '#server/game/sumPairs';
import { ItemType } from '#src/config/itemKinds';
import type { GeneEntry, Pair } from '#src/config/rows/Row';
import type { Pt_BaseGene } from '#src/proto';
import { prepareItems, siftItems } from './stores';

export interface Gift {
  /** Currencies are items here, too. */
  readonly items: readonly Pair[];
  readonly genes: readonly GeneEntry[];
}

/** The last number is the count. */
export type Entry = Pair | GeneEntry;

export const isGene = (entry: Entry): entry is GeneEntry => entry.length === 4;

export function toGift(entries: readonly Entry[]): Gift {
  const [genes, items] = partition(entries, isGene);
  return { items, genes };
}

export const withCount = (entry: Entry, count: number): Entry =>
  isGene(entry) ? [entry[0], entry[1], entry[2], count] : [entry[0], count];

/** Returns genes as messages list them, with an entry for each copy. */
export const geneList = ({ game }: Player, genes: readonly GeneEntry[]): Pt_BaseGene[] =>
  genes.flatMap(([base_id, star_rank, strg_rank, count]) => {
    const limit_id = game.st.GetGeneItemData(base_id)?.role_limit ?? 0;
    return Array.from({ length: count }, () => ({ base_id, star_rank, strg_rank, limit_id }));
  });

/** Returns the two lists in which messages tell what a gift contained. */
export const giftMessage = (player: Player, { items, genes }: Gift) => ({
  base_goods_list: items.map(([base_id, num]) => ({ base_id, num })),
  base_gene_list: geneList(player, genes),
});

/** Separates currencies, which need no room, from items. */
export const splitMoney = (player: Player, gains: readonly Pair[]): [money: Pair[], items: Pair[]] =>
  partition(gains, ([kind]) => player.game.st.GetItemData(kind)?.type === ItemType.Currency);

/** Returns what a gift turns into as it arrives: genes and stones that are decomposed automatically become shards. */
export function arrivalOf(player: Player, { items, genes }: Gift): Gift {
  const { kept, remains } = siftGenes(player, genes);
  return { items: sumPairs([...siftItems(player, items), ...remains]), genes: kept };
}

/** Like `prepareItems`, for all that a gift turns into. */
function prepare(player: Player, { items, genes }: Gift, leaving = 0): () => void {
  demandRoomFor(player, genes);
  const giveGoods = prepareItems(player, items, leaving);
  return () => {
    giveGoods();
    giveGenes(player, genes);
  };
}

/**
 * Refuses unless all of a gift fits, with `leaving` more free slots in the bag. Returns a function that gives it, and
 * returns what the player got.
 */
export function prepareGift(player: Player, gift: Gift, leaving = 0): () => Gift {
  const arrival = arrivalOf(player, gift);
  const give = prepare(player, arrival, leaving);
  return () => {
    give();
    return arrival;
  };
}

/** Gives a gift and returns what the player got. Refuses and gives nothing unless all of it fits. */
export const giveGift = (player: Player, gift: Gift): Gift => prepareGift(player, gift)();

/** Returns why what `arrivalOf` returns doesn't fit as a whole, and undefined if it does. */
export function whyNoRoomFor(player: Player, arrival: Gift): Refusal | undefined {
  try {
    prepare(player, arrival);
    return undefined;
  } catch (error) {
    if (error instanceof Refusal) return error;
    throw error;
  }
}

export const hasRoomFor = (player: Player, arrival: Gift): boolean => !whyNoRoomFor(player, arrival);

/** Returns the largest number up to `most` that passes. All numbers below it must pass too. */
function largest(most: number, passes: (count: number) => boolean): number {
  let [least, limit] = [0, most];
  while (least < limit) {
    const middle = Math.ceil((least + limit) / 2);
    if (passes(middle)) least = middle;
    else limit = middle - 1;
  }
  return least;
}

/** Gives as many pieces of what `arrivalOf` returns as fit, and returns the rest. */
export function giveWhatFits(player: Player, arrival: Gift): Gift {
  if (hasRoomFor(player, arrival)) {
    prepare(player, arrival)();
    return toGift([]);
  }
  const given: Entry[] = [];
  const rest: Entry[] = [];
  for (const entry of [...arrival.items, ...arrival.genes]) {
    const count = entry.at(-1)!;
    const some = largest(count, (pieces) => hasRoomFor(player, toGift([...given, withCount(entry, pieces)])));
    if (some > 0) given.push(withCount(entry, some));
    if (some < count) rest.push(withCount(entry, count - some));
  }
  prepare(player, toGift(given))();
  return toGift(rest);
}
