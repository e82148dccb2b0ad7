import { HIGHEST_GRADE } from '#content/features/shopGoods';

/** Gold bonus of each VIP level, in hundredths of a percent. */
const bonuses = Object.fromEntries(Array.from({ length: HIGHEST_GRADE }, (_, i) => [`v${i + 1}`, 500 * (i + 1)]));

/** One row per paid shake of the day. The multiplier chances are in hundredths of a percent. */
export default Array.from({ length: HIGHEST_GRADE }, (_, i) => ({
  id: i + 1,
  consume: 10 * Math.ceil((i + 1) / 2),
  gold: 3000 + 500 * i,
  crit_two: 1500,
  crit_three: 600,
  crit_five: 200,
  crit_ten: 50,
  ...bonuses,
})) satisfies Tables['cfg_tree'][];
