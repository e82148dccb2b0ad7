/**
 * Computes the guild hall's levels, whose limits and experience bonus grow with the level while
 * donation prices stay fixed.
 */
const [diamond, gold, contribution] = [1, 2, 4];

/** Funds needed to go from each level to the next. */
const funds = [1000, 2500, 5000, 9000, 15_000, 24_000, 36_000];

/**
 * One row more than funds: the top level has no next one, so its sect_money_cost is undefined.
 * Boxes past the fifth level fall back to 200803.
 */
export default Array.from({ length: funds.length + 1 }, (_, index) => {
  const id = index + 1;
  return {
    id,
    name: '兵团大厅',
    member_num: 15 + 5 * index,
    sect_money_cost: funds[index],
    master_num: 1,
    deputy_master_num: id < 4 ? 1 : 2,
    elder_num: 2 + Math.floor(index / 2),
    hangup_add_exp: 200 * id,
    create_cost: [[diamond, 100]],
    gold_cost: [[gold, 1000]],
    gold_num: 5,
    gold_contribution: [[contribution, 20]],
    gold_sect_money: 100,
    diamond_cost: [[diamond, 20]],
    diamond_num: 5 + index,
    diamond_contribution: [[contribution, 80]],
    diamond_sect_money: 400,
    box_num: 2 + Math.floor(index / 3),
    item_box_id: [200801, 200801, 200802, 200802, 200803][index] ?? 200803,
  } satisfies Tables['cfg_sect'];
});
