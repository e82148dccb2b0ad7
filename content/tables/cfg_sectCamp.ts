/**
 * Computes the guild camp's levels with their upgrade costs and activity awards.
 */
const [gold, contribution, potion, strongPotion] = [2, 4, 200104, 200131];

/** Funds for the next level. The highest level has none. */
const costs = [600, 1500, 3000, 6000, undefined];

/**
 * Level 1 costs 600 and needs guild level 2. The undefined last cost spreads to nothing, leaving
 * both upgrade columns out.
 */
export default costs.map((cost, index) => ({
  id: index + 1,
  ...(cost && { sect_gold_cost: cost, sect_lvl_need: index + 2 }),
  feast_open_time: '全天，每场5分钟',
  pass_open_time: '全天',
  time_interval: 5,
  exp_add: 1000 * index,
  time: 10,
  pick_award: [
    [potion, 2 + index],
    [gold, 1000],
  ] as const,
  help_award: [
    [contribution, 30],
    [gold, 2000],
  ] as const,
  question_quantity: 5,
  question_award: [[strongPotion, 1]] as const,
})) satisfies Tables['cfg_sectCamp'][];
