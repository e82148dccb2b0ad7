import type { Pair } from '#src/config/rows/Row';

/** Each id once, with all its amounts together. */
export function sumPairs(pairs: readonly Pair[]): Pair[] {
  const sums = new Map<number, number>();
  for (const [id, amount] of pairs) sums.set(id, (sums.get(id) ?? 0) + amount);
  return [...sums];
}
