/*
 * Gives each mecha in the equipment a refining row. A refinement is described by 3 and 8 percent
 * of each base value, with the base values as the limit. A value of 100 gives 3 and 8, while a
 * value of 10 is raised to the minimums 1 and 2, so that rounding leaves no zero.
 */
import { equipment } from '#content/features/equipment';
import { mechaSkills, refiningCore } from '#content/features/mechas';

/**
 * The part number that selects mechas from the equipment.
 */
const MECHA = 7;
const PERFECT = 100;

/** Refining doubles a mecha's attributes in about twenty steps. */
export default equipment
  .filter(({ part }) => part === MECHA)
  .map(({ id, name, quality, adds }) => ({
    equip_id: id,
    name,
    refine: adds.map(([attribute, value]) => [
      attribute,
      Math.max(1, Math.round(value * 0.03)),
      Math.max(2, Math.round(value * 0.08)),
    ]),
    refine_limit: adds,
    item: [[refiningCore, 2 * quality]] as const,
    activation: [[PERFECT, mechaSkills[quality - 1]![0]]],
  })) satisfies Tables['cfg_itemequiprefine'][];
