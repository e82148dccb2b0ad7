import type { Pair } from '#src/config/rows/Row';
import { strongRow } from './StrongParts';

/** What these levels add besides, with one entry for each attribute. */
export function sumOfAdditions(strongIds: readonly number[]): Pair[] {
  const sums = new Map<number, number>();
  for (const [id, value] of strongIds.flatMap((strongId) => strongRow(strongId)?.addition ?? [])) {
    sums.set(id, (sums.get(id) ?? 0) + value);
  }
  return [...sums];
}
