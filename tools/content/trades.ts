/**
 * Everything that players can turn into something else, from the tables of the built pack. `offers.test.ts` compares what
 * it costs with what it brings.
 */

import { meanBy, range, sum, sumBy } from 'es-toolkit';
import { DEAL_PRICE } from '#content/features/activities';
import { type Prize, type Valuation, worthOfDrop } from '#content/features/itemPrices';
import { readContent } from '#server/game/content';
import { TopCoinType } from '#src/config/currency';
import { SkarnvelChoiceType } from '#src/config/exploration';
import type { Pair } from '#src/config/rows/Row';
import { candidatesOf, DRAW_ITEM, fixedPrizesOf, PRIZE_SLOTS } from '#src/config/treasures';
import { WHOLE } from '#src/config/units';

/**
 * What is paid is kept as plain prizes, while the gain is a function, so that one trade can be
 * judged under different valuations. The gain doesn't subtract the cost.
 */
export interface Trade {
  readonly name: string;
  readonly cost: readonly Prize[];
  /** Returns the average value of what it brings, or that of the best choice. */
  readonly gain: (value: Valuation) => number;
  /** True if it can be repeated only a few times in a player's life. */
  readonly endsSoon?: boolean;
}

/**
 * The pack is read when this module is imported, so `public` must have been built before. All
 * lists below are computed from it at once.
 */
export const { tables } = readContent('public');
export const rowsOf = <Name extends keyof Tables>(name: Name): Tables[Name][] => [...tables[name].rows.values()];

const { diamond } = TopCoinType;

/**
 * Makes a trade that surely brings all its prizes. The name lists them as "shop: item×2、item×1"
 * and shows the id where `cfg_item` has no such row.
 */
const trade = (shop: string, cost: readonly Prize[], ...prizes: readonly Prize[]): Trade => ({
  name: `${shop}: ${prizes.map(([id, count]) => `${tables.cfg_item.row(id)?.name ?? id}×${count}`).join('、')}`,
  cost,
  gain: (value) => sumBy([...prizes], value),
});

/** Returns the average of what is drawn by weight. */
const drawn = (values: readonly number[], weights: readonly number[]): number =>
  sum(values.map((value, index) => value * weights[index]!)) / sum(weights);

/**
 * Rows without the needed price or goods are dropped by returning an empty list to `flatMap`. A
 * gene is written as a prize of four numbers, with its level in third place, and a guest gift
 * holds the item first and its price in diamonds third.
 */
export const shops: readonly Trade[] = [
  ...rowsOf('cfg_marketItemgene').map(({ item, gene_commodity = [], discount = [] }) =>
    trade('商城', discount, ...(item ?? gene_commodity.map(([gene, level]): Prize => [gene, 0, level, 1]))),
  ),
  ...rowsOf('cfg_mysterystoregoods').map(({ counts, price }) => trade('黑市', [price], counts)),
  ...rowsOf('cfg_sectShopItem').map(({ item, contribution_cost }) => trade('兵团', contribution_cost ?? [], [item, 1])),
  ...rowsOf('cfg_marketGift').map(({ item, discount = [] }) => trade('礼包', discount, ...item)),
  ...rowsOf('cfg_treasureshop')
    .filter(({ goods_id }) => goods_id !== DRAW_ITEM)
    .map(({ goods_id, price }) => trade('流浪商人', [price], [goods_id, 1])),
  ...rowsOf('cfg_instanceSingleAward').flatMap(({ sell_item, sell_price }) =>
    sell_item && sell_price ? trade('突破屏障', [sell_price], sell_item) : [],
  ),
  ...rowsOf('cfg_ranking').flatMap(({ diamond_packages = [] }) =>
    diamond_packages.flatMap(([item, currency, price]) =>
      price ? trade('冲榜', [[currency!, price]], [item!, 1]) : [],
    ),
  ),
  ...rowsOf('cfg_sect').flatMap(({ gold_cost, gold_contribution, diamond_cost, diamond_contribution }) => [
    trade('兵团捐献', gold_cost!, ...gold_contribution!),
    trade('兵团捐献', diamond_cost!, ...diamond_contribution!),
  ]),
  ...rowsOf('cfg_viplv').flatMap(({ gift_item }) =>
    gift_item ? trade('贵宾', [[diamond, gift_item[2]]], [gift_item[0], 1]) : [],
  ),
];

/**
 * A recipe that may fail brings a fraction of its item: with a probability of half of `WHOLE` the
 * count is 0.5, so the gain is already an average. A missing probability means certain success,
 * and a `max` other than 0 marks the recipe as limited.
 */
export const recipes: readonly Trade[] = rowsOf('cfg_compound').map(
  ({ item_id, props = [], equipments = [], cost, probability = WHOLE, max }) => {
    // Only the first number of each equipment entry is used, and one piece of it is consumed.
    const pieces = equipments.map(([piece]): Pair => [piece!, 1]);
    const made = trade('合成', [...props, ...pieces, ...(cost ? [cost] : [])], [item_id, probability / WHOLE]);
    return { ...made, endsSoon: Boolean(max) };
  },
);

/** Returns the average of a treasure layer, of which the player chooses the best prizes and draws every cell. */
function averageOfLayer(layer: number, value: Valuation): number {
  // Candidates are sorted from best to worst for the given valuation. Slots 0 and 1 take the best
  // of theirs, slot 2 the second best, slot 3 the third, so a slot needs at least that many
  // candidates.
  const chosen = range(PRIZE_SLOTS).map((slot) => {
    const candidates = candidatesOf(tables, layer, slot).toSorted((a, b) => value(b) - value(a));
    return candidates[Math.max(0, slot - 1)]!;
  });
  // Since every cell gets drawn in the end, one draw is worth the plain mean of the chosen and the
  // fixed prizes.
  return meanBy([...chosen, ...fixedPrizesOf(tables, layer)], value);
}

/** The keys of the treasure board, which have no worth of their own. */
export const keys: readonly Trade[] = rowsOf('cfg_treasureshop').flatMap(({ goods_id, price }) =>
  goods_id === DRAW_ITEM ? trade('流浪商人', [price], [goods_id, 1]) : [],
);

/**
 * Each way to buy a key is combined with both layers, so one key offer makes two trades. Their
 * cost is that of the key, not the key itself.
 */
export const lotteries: readonly Trade[] = [
  ...[1, 2].flatMap((layer) =>
    keys.map(
      ({ cost }): Trade => ({
        name: `探索物资${layer}`,
        cost,
        gain: (value) => averageOfLayer(layer, value),
      }),
    ),
  ),
  ...rowsOf('cfg_wishingwell').flatMap(({ vow1, vow2, awards_show1 = [], awards_show2 = [], drop = [] }): Trade[] => {
    // The weights in `drop` run on across both lists: if the first has 3 awards, `drop[3]` belongs
    // to the first award of the second. The order of joining therefore matters.
    const gain = (value: Valuation) => drawn([...awards_show1, ...awards_show2].map(value), drop);
    return [
      { name: '许愿', cost: [vow1!], gain },
      { name: '许愿十次', cost: [vow2!], gain: (value) => 10 * gain(value) },
    ];
  }),
  {
    name: '鉴宝',
    cost: [DEAL_PRICE],
    // A row without `appear` gets weight 0 and so doesn't affect the average.
    gain: (value) =>
      drawn(
        rowsOf('cfg_identifyTreasures').map(({ drop_id }) => worthOfDrop(drop_id!, value)),
        rowsOf('cfg_identifyTreasures').map(({ appear = 0 }) => appear),
      ),
  },
];

/** A bribe lets the player pick one of the rewards of the lost fight. */
export const bribes: readonly Trade[] = rowsOf('cfg_instanceRougelikeChoice').flatMap(
  ({ title, victory_award = [], fail_choice_fixed = [] }) =>
    fail_choice_fixed.flatMap((id): Trade[] => {
      // The ids point to other rows of the same table. Only those in the bribe group become
      // trades: they supply the price, while the rewards come from the fight's row.
      const { group, gold_cost = [] } = tables.cfg_instanceRougelikeChoice.row(id)!;
      if (group !== SkarnvelChoiceType.BRIBE) return [];
      return [{ name: `破财消灾: ${title}`, cost: gold_cost, gain: (value) => Math.max(...victory_award.map(value)) }];
    }),
);

/**
 * Opening consumes the item itself and, where `buy_price` is set, that price too. The gain is the
 * worth of its drop.
 */
export const boxes: readonly Trade[] = rowsOf('cfg_item').flatMap(({ id, name, dropid, buy_price }): Trade[] =>
  dropid
    ? [
        {
          name: `打开${name}`,
          cost: [[id, 1], ...(buy_price ? [buy_price] : [])],
          gain: (value) => worthOfDrop(dropid, value),
        },
      ]
    : [],
);

/** What can be done with goods that nobody needs any more. */
export const remains: readonly Trade[] = [
  ...rowsOf('cfg_item').flatMap(({ id, price }) => (price ? trade('出售', [[id, 1]], price) : [])),
  ...rowsOf('cfg_gene').map(({ id, resolve_item }) => trade('分解', [[id, 0, 1, 1]], resolve_item!)),
  ...rowsOf('cfg_energystone').map(({ id, resolve_item }) => trade('分解', [[id, 1]], ...resolve_item.slice(0, 1))),
  ...rowsOf('cfg_talentStone').flatMap(({ id, decompose }) => (decompose ? trade('分解', [[id, 1]], decompose) : [])),
  ...rowsOf('cfg_armorEquip').flatMap(({ id, need_num }) =>
    need_num && tables.cfg_armorEquip.row(id + 1) ? trade('零件合成', [[id, need_num]], [id + 1, 1]) : [],
  ),
];

/**
 * A new list of trades has to be added here to be part of the whole.
 */
export const trades: readonly Trade[] = [...shops, ...keys, ...recipes, ...lotteries, ...bribes, ...boxes, ...remains];
