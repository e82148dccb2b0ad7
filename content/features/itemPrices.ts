/**
 * What things are worth in gold: the lowest price at which they are always for sale. Tables derive their prices from
 * this, and `tools/content/offers.test.ts` compares every offer with it.
 */

import { sum, sumBy } from 'es-toolkit';
import drops from '#content/tables/cfg_drop';
import dropPackages from '#content/tables/cfg_dropPackage';
import genes from '#content/tables/cfg_gene';
import shopGoods from '#content/tables/cfg_marketItemgene';
import mysteryGoods from '#content/tables/cfg_mysterystoregoods';
import guildHalls from '#content/tables/cfg_sect';
import moneyTree from '#content/tables/cfg_tree';
import { TopCoinType } from '#src/config/currency';
import type { GeneEntry, Pair } from '#src/config/rows/Row';
import { WHOLE } from '#src/config/units';
import { levelCost, minutesFor, rounded } from './balance';
import { equipment } from './equipment';
import { goods } from './goods';
import { growthItems } from './growthGoods';
import { recipes } from './recipes';
import { experienceCards, goodsIds, INJECTION_LEVEL } from './shopGoods';
import { worth as sampleExperience } from './soulMachines';

export type Prize = Pair | GeneEntry;
export type Valuation = (prize: Prize) => number;

/** A way to get an item again and again, and what one of it costs that way. */
interface Way {
  readonly item: number;
  readonly price: () => number;
}

/** Equipment slot. */
const MECHA = 7;
const { diamond, gold_coin, honner, guildCoin, nature, pureWater } = TopCoinType;
const [shake] = moneyTree;
const [hall] = guildHalls;

/** The worth of one item. Currencies have the ids of their items. */
const worths = new Map<number, number>([
  [gold_coin, 1],
  [diamond, shake!.gold / shake!.consume],
  [guildCoin, hall!.gold_cost[0]![1] / hall!.gold_contribution[0]![1]],
  // The prop shop sells 50 of them for 2000 gold.
  [nature, 40],
  [pureWater, 40],
  // Only duels pay it, so what it buys sets its worth.
  [honner, 5],
]);

const shopRows: readonly Tables['cfg_marketItemgene'][] = shopGoods;
const dropRows: readonly Tables['cfg_drop'][] = drops;
const packageRows: readonly Tables['cfg_dropPackage'][] = dropPackages;

const geneWorths = new Map(
  shopRows.flatMap(({ gene_commodity, discount = [] }) =>
    gene_commodity ? [[gene_commodity[0]![0], worthOf(...discount)] as const] : [],
  ),
);

/** Returns the worth of several prizes together. It is infinite if one of them is never for sale. */
export function worthOf(...prizes: readonly Prize[]): number {
  return sumBy([...prizes], (prize) =>
    prize.length === 4
      ? prize[3] * (geneWorths.get(prize[0]) ?? Number.POSITIVE_INFINITY)
      : prize[1] * (worths.get(prize[0]) ?? Number.POSITIVE_INFINITY),
  );
}

/** Returns the average worth of a drop, or its best choice. `value` rates its contents. */
export function worthOfDrop(id: number, value: Valuation = (prize) => worthOf(prize)): number {
  const { package_id = [], show_item = [], show_gene = [] } = dropRows.find((row) => row.id === id)!;
  const parts = packageRows.filter((row) => package_id.includes(row.id));
  const prizes = [...show_item, ...show_gene, ...parts.flatMap(({ genome = [] }) => genome)];
  const each = prizes.map((prize) => value(prize));
  const [{ type, rate = [] } = {}] = parts;
  if (type === 2) return sum(each.map((worth, index) => worth * rate[index]!)) / sum(rate);
  return type === 3 ? Math.max(...each) : sum(each);
}

/** Groups of items that do the same in different amounts, as [item, amount]. */
const alike: readonly (readonly Pair[])[] = [
  sampleExperience,
  experienceCards,
  equipment.flatMap(({ id, quality, part }) => (quality === 1 && part !== MECHA ? [[id, 1] as const] : [])),
  // Minutes of idle experience. The training cards last half an hour.
  [
    ...goods.flatMap(({ id, add_exp }) => (add_exp ? [[id, add_exp] as const] : [])),
    [growthItems.training, 15],
    [growthItems.strongTraining, 30],
    [goodsIds.injection, minutesFor(levelCost(INJECTION_LEVEL), INJECTION_LEVEL)],
  ],
];

const ways: readonly Way[] = [
  ...shopRows.flatMap(({ item: [goods] = [], discount = [] }) =>
    goods ? [{ item: goods[0], price: () => worthOf(...discount) / goods[1] }] : [],
  ),
  ...recipes.map(({ item_id, props = [], equipments = [], cost, probability = WHOLE }) => ({
    item: item_id,
    price: () =>
      worthOf(...props, ...equipments.map(([piece]): Pair => [piece!, 1]), ...(cost ? [cost] : [])) /
      (probability / WHOLE),
  })),
  ...alike.flatMap((group) =>
    group.flatMap(([item, amount]) =>
      group.map(([other, itsAmount]) => ({ item, price: () => worthOf([other, amount / itsAmount]) })),
    ),
  ),
  ...genes.map(({ id, resolve_item: [item, count] }) => ({ item, price: () => worthOf([id, 1, 1, 1]) / count })),
  ...goods.flatMap(({ id, dropid, buy_price }) =>
    dropid ? [{ item: id, price: () => worthOfDrop(dropid) - (buy_price ? worthOf(buy_price) : 0) }] : [],
  ),
];

/** What only the mystery shops sell. */
const rareWays: readonly Way[] = mysteryGoods.map(({ counts: [item, count], price }) => ({
  item,
  price: () => worthOf(price) / count,
}));

/** Lowers the worths until no way is cheaper than them. */
function settle(some: readonly Way[]): void {
  let isSettled = false;
  while (!isSettled) {
    isSettled = true;
    for (const { item, price } of some) {
      const worth = price();
      // Rounding errors must not keep the loop running.
      if (worth < 0.999 * (worths.get(item) ?? Number.POSITIVE_INFINITY)) {
        worths.set(item, worth);
        isSettled = false;
      }
    }
  }
}

settle(ways);
settle([...ways, ...rareWays.filter(({ item }) => !worths.has(item))]);

/** The worth of a minute of idle experience. */
export const experienceMinute =
  worthOf([goodsIds.potion, 1]) / goods.find(({ id }) => id === goodsIds.potion)!.add_exp!;

/** Returns the price of goods in a currency that is a share of their worth. */
export function priceIn(currency: number, share: number, ...prizes: readonly Prize[]): Pair {
  const amount = (share * worthOf(...prizes)) / worthOf([currency, 1]);
  return [currency, amount > 100 ? rounded(amount) : Math.max(1, Math.round(amount))];
}
