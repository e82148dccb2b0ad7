/*
 * Builds the gift packs of the shop: two single offers, then two series made by `series`. `price`
 * is the full worth in diamonds that `priceIn` works out from the contents, and `discount` is what
 * the player pays, down to 0 for free packs.
 */
import { priceIn } from '#content/features/itemPrices';
import { currency, goodsIds } from '#content/features/shopGoods';

/**
 * Both the full and the reduced prices are in diamonds.
 */
const { diamond } = currency;
/** cfg_general names the grid whose packs are not part of a series. */
const grid = { alone: 1, growth: 2, forge: 3 };

interface Pack {
  /**
   * One unit of this item is the whole pack, and both prices are derived from it.
   */
  readonly item: number;
  readonly title: string;
}

/** Packs that are sold one after another, plus an extra gift for buying them all. */
const series = (shop_grid: number, packs: readonly Pack[], extra: Tables['cfg_marketGift']['item']) => [
  ...packs.map(({ item, title }, index) => ({
    id: 100 * shop_grid + 50_001 + index,
    shop_grid,
    explain: title,
    item: [[item, 1]] as const,
    price: [priceIn(diamond, 1, [item, 1])],
    discount: [priceIn(diamond, 0.8, [item, 1])],
    daily_purchase: 1,
  })),
  {
    id: 100 * shop_grid + 50_001 + packs.length,
    shop_grid,
    explain: '额外大礼',
    type_id: 1,
    item: extra,
    price: [priceIn(diamond, 1, ...extra)],
    discount: [[diamond, 0]] as const,
    daily_purchase: 1,
  },
];

/**
 * Series ids follow from the grid: growth takes 50_201 to 50_203 and its extra gift 50_204, while
 * forge starts at 50_301. A series must stay below 100 packs, or its ids run into the next grid's.
 */
export default [
  {
    id: 50_101,
    shop_grid: grid.alone,
    explain: '每日免费',
    item: [[200211, 1]],
    daily_purchase: 1,
    price: [priceIn(diamond, 1, [200211, 1])],
    discount: [[diamond, 0]],
  },
  {
    id: 50_102,
    shop_grid: grid.alone,
    explain: '今日特惠',
    item: [[200212, 1]],
    daily_purchase: 3,
    price: [priceIn(diamond, 1, [200212, 1])],
    discount: [[diamond, 60]],
  },
  ...series(
    grid.growth,
    [
      { item: 200221, title: '成长礼包·启程' },
      { item: 200222, title: '成长礼包·历练' },
      { item: 200223, title: '成长礼包·蜕变' },
    ],
    [
      [goodsIds.mystery, 3],
      [goodsIds.injection, 1],
      [200201, 1],
    ],
  ),
  ...series(
    grid.forge,
    [
      { item: 200231, title: '锻造礼包·粗胚' },
      { item: 200232, title: '锻造礼包·淬火' },
      { item: 200233, title: '锻造礼包·精工' },
    ],
    [
      [goodsIds.alloy, 30],
      [goodsIds.strength, 2],
      [200201, 1],
    ],
  ),
] satisfies Tables['cfg_marketGift'][];
