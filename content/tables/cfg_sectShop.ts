/*
 * Groups the guild shop's goods by the shop level that unlocks them.
 */
import goods from './cfg_sectShopItem';

const funds = [800, 1800, 4000, 7000];
const hallLevels = [2, 3, 4, 5];

/**
 * The fifth level has no entry in funds and thus no upgrade columns.
 */
export default Array.from({ length: funds.length + 1 }, (_, index) => ({
  id: index + 1,
  item_sell: goods.filter(({ sect_shop_lvl }) => sect_shop_lvl === index + 1).map(({ item }) => item),
  ...(funds[index] && { sect_money_cost: funds[index], sect_lvl_need: hallLevels[index] }),
})) satisfies Tables['cfg_sectShop'][];
