import type { Pair } from './rows/Row';

/** Sums by attribute, in the order in which they first occur. */
export function sumAttributes(pairs: readonly Pair[]): ReadonlyMap<number, number> {
  const sums = new Map<number, number>();
  for (const [id, value] of pairs) sums.set(id, (sums.get(id) ?? 0) + value);
  return sums;
}
