/*
 * Lists what the travelling merchant sells, with a price and a purchase limit per offer. Most
 * prices are derived from the shops' prices, and the currency is chosen for each entry.
 */
import { priceIn } from '#content/features/itemPrices';
import { currency, goodsIds as item } from '#content/features/shopGoods';
import type { Pair } from '#src/config/rows/Row';
import { DRAW_ITEM } from '#src/config/treasures';

/**
 * These ids name the currency in a price pair, and also tell `goods` in which currency to work out
 * its price.
 */
const { diamond, gold } = currency;

/** The merchant sells single pieces at half the shops' prices. */
const goods = (id: number, kind: number, limit: number) => [id, priceIn(kind, 0.5, [id, 1]), limit] as const;

/**
 * The draw item has two offers with fixed prices, one in gold and one in diamonds, so an item id
 * does not identify an offer.
 */
const merchantGoods: readonly (readonly [item: number, price: Pair, limit: number])[] = [
  [DRAW_ITEM, [gold, 9000], 8],
  [DRAW_ITEM, [diamond, 30], 20],
  goods(item.sample, diamond, 3),
  goods(item.stoneBox, gold, 5),
  goods(item.ticket, diamond, 3),
  goods(item.warrant, gold, 5),
  goods(item.strongPotion, gold, 10),
  goods(item.ruby, gold, 5),
  goods(item.choiceBox, gold, 20),
];

/**
 * The id comes from the position, so reordering the offers renumbers them.
 */
export default merchantGoods.map(([goods_id, price, frequency], index) => ({
  id: index + 1,
  goods_id,
  price,
  frequency,
})) satisfies Tables['cfg_treasureshop'][];
