/*
 * Registers the tiers of group fights in the global `Tables`, each with a `ranking` pair that runs
 * from lowest to highest.
 */
import type { Cell, Row } from './Row';

declare global {
  interface Tables {
    cfg_groupPVP: GroupPVPRow;
  }
}

/** A tier of group fights. */
export type GroupPVPRow = Row<
  'cfg_groupPVP',
  {
    id: number;
    ranking: readonly [lowest: number, highest: number];
    matching1?: readonly Cell[];
    reset?: number;
    icon: string;
    /** BBCode. */
    name: string;
    result?: Cell;
  }
>;
