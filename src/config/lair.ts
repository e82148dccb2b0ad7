import type { Pair } from './rows/Row';

type Stage = Tables['cfg_instanceZombie'];

export const FIRST_LAIR_STAGE = 225101;

/** Returns the id of the stage after the best one cleared. `bestId` is 0 before the first win. */
export const stageAfter = (bestId: number): number => (bestId ? bestId + 1 : FIRST_LAIR_STAGE);

export const sweepsPerDay = ({ mop_times = [] }: Stage): number =>
  mop_times.filter(([condition = 0]) => condition <= 0).at(-1)?.[1] ?? 0;

export const freeSweeps = ({ mop_cost = [] }: Stage): number => mop_cost.filter(([, price]) => price === 0).length;

/** Returns the currency and price of the sweep that follows `made` sweeps. The last price holds for all later ones. */
export const sweepPrice = ({ mop_cost = [] }: Stage, made: number): Pair => mop_cost[made] ?? mop_cost.at(-1) ?? [0, 0];
