import { priceIn } from '#content/features/itemPrices';
import { goodsIds as item } from '#content/features/shopGoods';

const contribution = 4;

/** The guild sells single pieces at half the shops' prices. */
const goods = (id: number, sect_shop_lvl: number, limit_num: number) => ({
  item: id,
  sect_shop_lvl,
  limit_num,
  contribution_cost: [priceIn(contribution, 0.5, [id, 1])],
});

/** The shop lists the goods in this order. */
export default [
  goods(item.potion, 1, 10),
  goods(item.ruby, 1, 10),
  goods(item.geneShard, 1, 20),
  goods(item.choiceBox, 2, 20),
  goods(item.stoneBox, 2, 5),
  goods(item.ticket, 3, 2),
  goods(item.sample, 3, 2),
  goods(item.injection, 4, 2),
  goods(item.mystery, 5, 1),
] satisfies Tables['cfg_sectShopItem'][];
