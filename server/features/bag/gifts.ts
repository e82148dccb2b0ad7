import { partition } from 'es-toolkit';
import type { Player } from '#server/game/Player';
import { ItemType } from '#src/config/itemKinds';
import type { GeneEntry, Pair } from '#src/config/rows/Row';
import type { Pt_BaseGene } from '#src/proto';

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
