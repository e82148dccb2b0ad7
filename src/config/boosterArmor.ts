/** Rules of the booster armour that client and server both apply. */

/** Row of `cfg_general`: how many parts the bag holds. */
export const PART_BAG_CAPACITY = 101;

/** Result code: the hero wears another part of the same config. */
export const PART_WORN = 1673;

/** A part's config id is its family times 100 plus its rank. */
export const familyOf = (configId: number): number => Math.floor(configId / 100);
export const rankOf = (configId: number): number => configId % 100;

export const isUpgradeOf = (configId: number, worn: number): boolean =>
  familyOf(configId) === familyOf(worn) && configId > worn;

export const countOfSuit = (worn: readonly Tables['cfg_armorEquip'][], type: number): number =>
  worn.filter((part) => part.type.includes(type)).length;

/** Returns every suit level that the worn parts reach, not only the highest of each suit. */
export const reachedLevels = (
  worn: readonly Tables['cfg_armorEquip'][],
  levels: Iterable<Tables['cfg_armorSuit']>,
): Tables['cfg_armorSuit'][] => [...levels].filter(({ type, item_num }) => countOfSuit(worn, type) >= item_num);
