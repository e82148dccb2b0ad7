import { partition } from 'es-toolkit';
import { giveAssets } from '#server/features/assets';
import { pick } from '#server/features/finds';
import { demandRoomFor, giveGenes, siftGenes } from '#server/features/genes/gains';
import { heroesOf } from '#server/features/heroes/Hero';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import { sumPairs } from '#server/game/sumPairs';
import type { GeneEntry, Pair } from '#src/config/rows/Row';
import type { Pt_BaseGene } from '#src/proto';
import { giveItems, siftItems } from './stores';

/** Values of column `type` of cfg_dropPackage. Any other type gives the whole drop. */
const [DRAW_ONE, CHOOSE_ONE] = [2, 3];
/** Column `type` of cfg_item. */
const CURRENCY = 13;

export interface Gift {
  readonly items: readonly Pair[];
  readonly genes: readonly GeneEntry[];
}

const isGene = (entry: Pair | GeneEntry): entry is GeneEntry => entry.length === 4;

function toGift(entries: readonly (Pair | GeneEntry)[]): Gift {
  const [genes, items] = partition(entries, isGene);
  return { items, genes };
}

/** Returns the contents of `count` gifts of a drop. */
export function giftOf(player: Player, dropId: number, count: number, chosen = 0): Gift {
  const { st } = player.game;
  const { items = [], genes = [] } = st.getGiftAllItemsAndGenes(dropId);
  const content = [...items, ...genes];
  const type = st.getGiftType(dropId);
  if (type === DRAW_ONE) return toGift(draw(player, content, st.getGiftWeights(dropId), count));
  const given = type === CHOOSE_ONE ? content.filter(([kind]) => kind === chosen) : content;
  if (given.length === 0) refuse(Code.badRequest);
  return {
    items: items.filter((item) => given.includes(item)).map(([kind, each]) => [kind, each * count]),
    genes: genes
      .filter((gene) => given.includes(gene))
      .map(([kind, star, level, each]) => [kind, star, level, each * count]),
  };
}

/** Genes for classes that the player lacks are never drawn. */
function draw<Entry extends Pair | GeneEntry>(
  player: Player,
  content: readonly Entry[],
  weights: readonly number[],
  count: number,
): Entry[] {
  const { st, random } = player.game;
  const classes = heroesOf(player).map(({ classId }) => classId);
  const isUseful = (entry: Entry): boolean => {
    const limit = isGene(entry) && st.GetGeneItemData(entry[0])?.role_limit;
    return !limit || classes.includes(limit);
  };
  const chances = content.map((entry, i) => (isUseful(entry) ? (weights[i] ?? 0) : 0));
  return Array.from({ length: count }, () => content[pick(chances, random())]!);
}

/** Like `giftOf`, but returns only the items and currencies. */
export const contentOf = (player: Player, dropId: number, count: number, chosen: number): readonly Pair[] =>
  giftOf(player, dropId, count, chosen).items;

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
  partition(gains, ([kind]) => player.game.st.GetItemData(kind)?.type === CURRENCY);

/** Gives items and currencies. If the bag has no room, it refuses and gives nothing. */
export function giveGains(player: Player, gains: readonly Pair[]): void {
  const [money, items] = splitMoney(player, gains);
  giveItems(player, items);
  giveAssets(player, money);
}

/** Returns what a gift turns into as it arrives: genes and stones that are decomposed automatically become shards. */
export function arrivalOf(player: Player, { items, genes }: Gift): Gift {
  const { kept, remains } = siftGenes(player, genes);
  return { items: sumPairs([...siftItems(player, items), ...remains]), genes: kept };
}

/** Gives a gift and returns what the player got. Refuses and gives nothing unless all of it fits. */
export function giveGift(player: Player, gift: Gift): Gift {
  const arrival = arrivalOf(player, gift);
  demandRoomFor(player, arrival.genes);
  giveGains(player, arrival.items);
  giveGenes(player, arrival.genes);
  return arrival;
}
