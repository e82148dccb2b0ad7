/*
 * Builds a small set of guild tables in which similar rows are generated from shared values. The
 * `hall` columns are spread into four levels: level 1 has a `member_num` of 3 and a
 * `sect_money_cost` of 100, while levels 2 to 4 have a `member_num` of 20 and no such cost. The
 * attribute rows cross two technologies with levels 0 and 1, so technology 101 at level 1 gets id
 * 101 * 100 + 1 = 10101 and an attribute value of 1000.
 */
import type { FixtureRows } from '#src/config/fixture';
import type { Pair } from '#src/config/rows/Row';

const [diamond, gold, contribution] = [1, 2, 4];
/**
 * Wraps a single cost as a list of pairs: price(gold, 100) gives [[2, 100]].
 */
const price = (currency: number, amount: number): readonly Pair[] => [[currency, amount]];
/**
 * Spread first into each cfg_sect row, so that keys written after it win. The nested price lists
 * are the same arrays in all four rows.
 */
const hall = {
  name: '大厅',
  deputy_master_num: 1,
  elder_num: 1,
  box_num: 2,
  item_box_id: 7003,
  create_cost: price(diamond, 100),
  gold_cost: price(gold, 100),
  gold_num: 2,
  gold_contribution: price(contribution, 20),
  gold_sect_money: 50,
  diamond_cost: price(diamond, 20),
  diamond_num: 1,
  diamond_contribution: price(contribution, 80),
};

/** Guild table rows for tests. */
export const guildRows: FixtureRows = {
  cfg_sect: [
    { ...hall, id: 1, member_num: 3, sect_money_cost: 100 },
    ...[2, 3, 4].map((id) => ({ ...hall, id, member_num: 20 })),
  ],
  cfg_sectTechnology: [
    { id: 1, techlogy_id: [101], need_sect_lv: 2, sect_money_cost: 10 },
    { id: 2, techlogy_id: [102] },
  ],
  cfg_sectTechnologyAtt: [101, 102].flatMap((techlogy_id) =>
    [0, 1].map((lv) => ({
      id: techlogy_id * 100 + lv,
      techlogy_id,
      lv,
      name: '',
      icon: '',
      attribute: [[11001, 1000 * lv]] as const,
      contribution_cost: price(contribution, 20),
      gold_cost: price(gold, 100),
    })),
  ),
  cfg_title: [{ id: 4 }],
  cfg_sectShop: [{ id: 1, sect_money_cost: 10, sect_lvl_need: 2 }, { id: 2 }],
  cfg_sectShopItem: [
    { item: 200102, contribution_cost: price(contribution, 20), limit_num: 1, sect_shop_lvl: 1 },
    { item: 200104, contribution_cost: price(contribution, 20), limit_num: 1, sect_shop_lvl: 2 },
  ],
  cfg_sectBox: [10, 30].map((integral_need, index) => ({ id: index + 1, integral_need, award: [[200104, 1]] })),
  cfg_sectBoxAward: [{ id: 7003, time: 3600, integral: 10, drop_id: 7003 }],
  cfg_sectReward: [1, 2, 3, 4].map((sect_lvl) => ({
    sect_lvl,
    reward_num: 1,
    free_refresh: 1,
    auto_mission: [1],
    auto_mission_rate: [1],
    free_mission_id: [1],
    free_mission_rate: [1],
    gold_mission_id: [1],
    gold_mission_rate: [1],
    contribution_award: price(contribution, 10),
    contribution_up_limit: price(contribution, 15),
  })),
  cfg_sectRewardMission: [
    { id: 1, star: 1, name: '', time: 600, award_drop_id: [7003], frequency: [[0, 2]], reduce_time: 500 },
  ],
};
