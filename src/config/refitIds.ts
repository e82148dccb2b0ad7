/**
 * Returns the row id in `cfg_rideRefit`, which the server also uses for a part's state: 1000000 + 1000 × hero class +
 * 100 × part + level. The next level has the next id.
 */
export const refitIdOf = (heroId: number, part: number, lv = 0): number => 1_000_000 + 1000 * heroId + 100 * part + lv;

export const refitLevel = (refitId: number): number => refitId % 100;

export const PARTS = [1, 2, 3, 4, 5, 6, 7, 8] as const;
export const TOP_LEVEL = 60;
