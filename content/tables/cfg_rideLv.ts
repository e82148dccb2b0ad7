/*
 * Computes the shared mount level table, from level 0 up to ten levels per mount.
 */
import { mountItems, mounts } from '#content/features/mounts';

const STARS = 10;
const [HP, ATTACK, DEFENCE] = [11001, 11009, 11012];
const levels = mounts.length * STARS;

/** One rank per mount, with ten stars each. */
export default Array.from({ length: levels + 1 }, (_, lv) => {
  // Level 10 is rank 1 with ten stars and level 11 is rank 2 with one. Level 0 would give rank 0,
  // so it is raised to 1.
  const rank = Math.max(1, Math.ceil(lv / STARS));
  return {
    ride_lv: lv,
    ride_lv_rank: rank,
    ride_lv_star: lv - (rank - 1) * STARS,
    // Requirements of the next level.
    num_limit: Math.min(mounts.length, Math.floor(lv / STARS) + 1),
    item_cost: [[mountItems.manual, 5 * rank]] as const,
    ride_lv_attribute: [
      [HP, 12 * lv],
      [ATTACK, 2 * lv],
      [DEFENCE, lv],
    ] as const,
    ride_hp_add: 100 * lv,
    ride_att_add: 100 * lv,
  };
}) satisfies Tables['cfg_rideLv'][];
