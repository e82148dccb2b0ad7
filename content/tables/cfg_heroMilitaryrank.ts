/*
 * Turns the ranks into rows numbered from 1, with the list order deciding the number. Each row
 * also holds what the following rank demands, so the last row has no requirement columns.
 */
import { gainsOf, medal, medalsNeeded, rankSkill, ranks, tasksOf } from '#content/features/military';

export default ranks.map(({ name, level, power }, order) => ({
  military_rank: order + 1,
  name,
  icon: `icon_rank_${order + 1}.png`,
  skill_id: rankSkill(order),
  attribute: gainsOf(order),
  // Requirements of the next rank.
  ...(order + 1 < ranks.length && {
    need_lv: [1, level],
    need_combat: power,
    need_item: [[medal, medalsNeeded(order)]] as const,
    need_mis: tasksOf(order),
  }),
})) satisfies Tables['cfg_heroMilitaryrank'][];
