import type { Pair } from './rows/Row';

interface Uses {
  /** Number of uses the player is allowed. */
  readonly limit: number;
  /** The next rank with a higher limit, and that limit. At the highest rank it is the current pair. */
  readonly next: Pair;
}

/** `limits` has one [military rank, count] pair per rank, starting with the first. */
export function usesAt(limits: readonly Pair[], rank: number): Uses {
  const last = limits.at(-1) ?? [0, 0];
  const above = rank >= limits.length ? -1 : limits.findIndex(([needed]) => needed > rank);
  if (above < 0) return { limit: last[1], next: last };
  return { limit: limits[Math.max(0, above - 1)]![1], next: limits[above]! };
}
