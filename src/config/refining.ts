import type { Pair } from './rows/Row';

/** Returns an attribute's value as a percentage of its limit, or 0 if it has no limit. */
export const shareOfLimit = (value: number, limit = 0): number => (limit > 0 ? (100 * value) / limit : 0);

/** Returns how far a piece of equipment is refined, where 100 is perfect. */
export function refineDegree(refined: readonly Pair[], limits: readonly Pair[] = []): number {
  if (refined.length === 0) return 0;
  const most = new Map(limits);
  const sum = refined.reduce((total, [id, value]) => total + shareOfLimit(value, most.get(id)), 0);
  return Math.min(100, Math.trunc(sum / refined.length));
}
