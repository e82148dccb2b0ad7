import type { Pair } from './rows/Row';

/** Sums the amounts of each item, currency or attribute, in order of first occurrence. */
export function sumById(pairs: readonly Pair[]): ReadonlyMap<number, number> {
  const sums = new Map<number, number>();
  for (const [id, amount] of pairs) sums.set(id, (sums.get(id) ?? 0) + amount);
  return sums;
}
