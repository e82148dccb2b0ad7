/*
 * Builds the refit levels of every vehicle part for each hero class, with requirements and bonuses
 * computed from the level.
 */
import { mountItems, mounts, vehicleParts } from '#content/features/mounts';
import { PARTS, refitIdOf, TOP_LEVEL } from '#src/config/refitIds';
import heroes from './cfg_hero';

/** Requirements rise with each step of ten levels. */
const stepOf = (lv: number): number => Math.floor(lv / 10);
/** The level that the previous part must have, always a little ahead. */
const aheadOf = (lv: number): number => Math.min(TOP_LEVEL, 10 * stepOf(lv) + 5);

/**
 * Only hero ids below 1000 get refit rows.
 */
const classes = heroes.map(({ id }) => id).filter((id) => id < 1000);

export default classes.flatMap((hero) =>
  PARTS.flatMap((part) => {
    // Part numbers start at 1, the array at 0.
    const { name, adds } = vehicleParts[part - 1]!;
    // Level 0 is included and gives no bonus. At level 20 a part after the first needs its
    // predecessor at 25, or at TOP_LEVEL if that is lower.
    return Array.from({ length: TOP_LEVEL + 1 }, (_, lv) => ({
      ride_refit_lv: refitIdOf(hero, part, lv),
      hero_id: hero,
      part_id: part,
      lv,
      name,
      ...(lv === 0 && { part_icon: `uiRes/ride/zj_part_${part}.png` }),
      previous_lv_limit: part > 1 ? aheadOf(lv) : 0,
      num_limit: Math.min(mounts.length, Math.max(1, stepOf(lv))),
      item_cost: [[mountItems.spares, stepOf(lv) + 2]] as const,
      attribute: adds.map(([id, value]) => [id, value * lv] as const),
    }));
  }),
) satisfies Tables['cfg_rideRefit'][];
