/**
 * Ids of the rows of `cfg_rideRefit`, which are also how the server names a part's state: 1000000 + 1000 × hero's class +
 * 100 × part + level. So the next level is the next id.
 */
export const refitIdOf = (heroId: number, part: number, lv = 0): number => 1_000_000 + 1000 * heroId + 100 * part + lv;

export const refitLevel = (refitId: number): number => refitId % 100;

export const PARTS = [1, 2, 3, 4, 5, 6, 7, 8] as const;
export const TOP_LEVEL = 60;
