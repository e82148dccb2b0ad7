import type { Pair } from './rows/Row';

interface Uses {
  /** How many the player may use. */
  readonly limit: number;
  /** The next rank that allows more, and how many; at the highest one it's that one. */
  readonly next: Pair;
}

/** `limits`: pairs of military rank and count, one for each rank from the first on. */
export function usesAt(limits: readonly Pair[], rank: number): Uses {
  const last = limits.at(-1) ?? [0, 0];
  const above = rank >= limits.length ? -1 : limits.findIndex(([needed]) => needed > rank);
  if (above < 0) return { limit: last[1], next: last };
  return { limit: limits[Math.max(0, above - 1)]![1], next: limits[above]! };
}
