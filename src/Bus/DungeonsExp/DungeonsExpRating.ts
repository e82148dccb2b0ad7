import { findLastIndex } from '#engine';

export enum DungeonsExpRating {
  F,
  E,
  D,
  C,
  B,
  A,
  S,
  SS,
  SSS,
  SR,
  SSR,
  SSSR,
}

/** [minimum kills, maximum kills, experience] */
type Tier = readonly number[];

export interface RunRating {
  readonly rating: DungeonsExpRating;
  /** Experience of the rated tier. */
  readonly exp: number;
  /** Kills until the next rating. */
  readonly missing: number;
  /** True if the kills exceed the last tier. */
  readonly isOverkill: boolean;
}

/** Rates a run by its kills. `tiers` are the layer's tiers in ascending order. */
export function rateRun(tiers: readonly Tier[], kills: number): RunRating {
  const reached = findLastIndex(tiers, ([from = Number.NaN, , exp]) => exp !== undefined && from <= kills);
  const isPast = kills >= (tiers[reached]?.[1] ?? 0);
  const isOverkill = reached >= 0 && reached === tiers.length - 1 && isPast;
  if (isOverkill) return { rating: DungeonsExpRating.SSS, exp: tiers[reached]?.[2] ?? 0, missing: 0, isOverkill };
  // A kill count between two tiers counts as the higher one.
  const index = reached >= 0 && isPast ? reached + 1 : reached;
  const [from = 0, to = 0, exp = 0] = tiers[Math.max(0, index)] ?? [];
  return { rating: index + 1, exp, missing: (index < 0 ? from : to) - kills, isOverkill };
}
