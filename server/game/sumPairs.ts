import type { Pair } from '#src/config/rows/Row';

/** Sums the amounts by id. */
export function sumPairs(pairs: readonly Pair[]): Pair[] {
  const sums = new Map<number, number>();
  for (const [id, amount] of pairs) sums.set(id, (sums.get(id) ?? 0) + amount);
  return [...sums];
}
