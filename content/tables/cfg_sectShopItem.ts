const contribution = 4;

const goods = (item: number, sect_shop_lvl: number, price: number, limit_num: number) => ({
  item,
  sect_shop_lvl,
  limit_num,
  contribution_cost: [[contribution, price] as const],
});

/** The shop lists the goods in this order. */
export default [
  goods(200102, 1, 20, 10),
  goods(200104, 1, 15, 10),
  goods(200103, 1, 10, 20),
  goods(200151, 2, 40, 10),
  goods(200153, 2, 15, 20),
  goods(200111, 2, 150, 2),
  goods(200142, 3, 80, 2),
  goods(200116, 3, 120, 2),
  goods(200133, 4, 200, 2),
  goods(200112, 5, 260, 1),
] satisfies Tables['cfg_sectShopItem'][];
