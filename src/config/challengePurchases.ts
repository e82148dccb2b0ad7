import type { Pair } from './rows/Row';

/** Returns how many challenges a VIP grade may buy a day, for a copy whose `challenge_buy` is a list by grade. */
export const purchaseLimit = (copy: Tables['cfg_instance'] | undefined, grade: number): number =>
  (copy?.challenge_buy as readonly Pair[] | undefined)?.[grade]?.[1] ?? 0;
