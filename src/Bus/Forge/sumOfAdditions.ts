import type { Pair } from '#src/config/rows/Row';
import { sumById } from '#src/config/sumById';
import { strongRow } from './StrongParts';

/** Sums the extra bonuses of these levels, with one entry per attribute. */
export const sumOfAdditions = (strongIds: readonly number[]): Pair[] => [
  ...sumById(strongIds.flatMap((strongId) => strongRow(strongId)?.addition ?? [])),
];
