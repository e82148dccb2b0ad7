import type { Pair } from './rows/Row';

/** Sums the values by attribute, in order of first occurrence. */
export function sumAttributes(pairs: readonly Pair[]): ReadonlyMap<number, number> {
  const sums = new Map<number, number>();
  for (const [id, value] of pairs) sums.set(id, (sums.get(id) ?? 0) + value);
  return sums;
}
