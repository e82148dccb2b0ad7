/*
 * Describes three shops and how their stock is refreshed. Each names the goods groups its slots
 * draw from; the first pays for a refresh with an item, the other two with diamonds at a price
 * that rises from 0 to 100.
 */
import { currency, goodsIds } from '#content/features/shopGoods';

const { diamond } = currency;
/**
 * These values fill the type column and are separate from the shop ids.
 */
const type = { mall: 1, nature: 3, water: 4 };
/** Price by the number of refreshes done today. The first is free. */
const refreshes = (...prices: readonly number[]) => prices.map((price) => [diamond, price] as const);

/** Groups of goods are those of cfg_mysterystoregoods. */
export default [
  {
    id: 1,
    type: type.mall,
    lvl: 1,
    count: 9,
    open_id: 380_908,
    goods_stable: [11],
    count_fixed: [1],
    goods_random: 12,
    cost_item: [goodsIds.nano, 10],
    shop_name: '黑市',
    shop_icon: 'uiRes/main-view/icon_sys_heishi.png',
  },
  {
    id: 31,
    type: type.nature,
    lvl: 1,
    count: 8,
    open_id: 380_906,
    goods_random: 31,
    currency_cost: refreshes(0, 20, 40, 60, 80, 100),
    shop_name: '天赋商店',
  },
  {
    id: 41,
    type: type.water,
    lvl: 1,
    count: 8,
    open_id: 380_907,
    goods_random: 41,
    currency_cost: refreshes(0, 20, 40, 60, 80, 100),
    shop_name: '纯水商店',
  },
] satisfies Tables['cfg_mysterystore'][];
