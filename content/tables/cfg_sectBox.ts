/**
 * Lists the guild box rewards by the points they need, rising from 30 to 600, with one stack of
 * items each.
 */
const rewards = [
  [30, 200102, 20, '纳米材料，修补护甲最好用。'],
  [80, 200201, 1, '盖着兵团印章的贵宾经验卡。'],
  [150, 200151, 15, '精炼过的合金，铁匠看了都眼红。'],
  [260, 200116, 3, '来自城外的基因样本。'],
  [400, 200133, 2, '军医处特批的注射剂。'],
  [600, 200112, 3, '没人知道里面是什么。'],
] as const;

export default rewards.map(([integral_need, item, count, words], index) => ({
  id: index + 1,
  integral_need,
  award: [[item, count] as const],
  award_describe: words,
})) satisfies Tables['cfg_sectBox'][];
