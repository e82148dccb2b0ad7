import type { Pair } from '#src/config/rows/Row';
import { strongRow } from './StrongParts';

/** Sums the extra bonuses of these levels, with one entry per attribute. */
export function sumOfAdditions(strongIds: readonly number[]): Pair[] {
  const sums = new Map<number, number>();
  for (const [id, value] of strongIds.flatMap((strongId) => strongRow(strongId)?.addition ?? [])) {
    sums.set(id, (sums.get(id) ?? 0) + value);
  }
  return [...sums];
}
