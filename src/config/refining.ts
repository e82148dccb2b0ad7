import type { Pair } from './rows/Row';

/** How much of its limit an attribute has reached, in percent; 0 for one that has no limit. */
export const shareOfLimit = (value: number, limit = 0): number => (limit > 0 ? (100 * value) / limit : 0);

/** How far a piece of equipment has been refined: 100 is perfect. */
export function refineDegree(refined: readonly Pair[], limits: readonly Pair[] = []): number {
  if (refined.length === 0) return 0;
  const most = new Map(limits);
  const sum = refined.reduce((total, [id, value]) => total + shareOfLimit(value, most.get(id)), 0);
  return Math.min(100, Math.trunc(sum / refined.length));
}
