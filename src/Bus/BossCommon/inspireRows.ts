/** Rows of `cfg_inspire` by the kind of the copy. */
export const copyIdToInspireIdMap: Readonly<Record<number, number>> = { 1: 1, 2: 3, 7: 4, 10: 5, 12: 6, 13: 7, 14: 8 };
