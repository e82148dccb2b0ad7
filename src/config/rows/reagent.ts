/*
 * Types the reagent rows. The limit depends on military rank: an `up_limit` entry [3, 20] means 20
 * at rank 3.
 */
import type { Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_reagent: ReagentRow;
  }
}

export type ReagentRow = Row<
  'cfg_reagent',
  {
    id: number;
    serial?: number;
    broadcast?: number;
    /** [military rank, count] */
    up_limit: readonly Pair[];
    attribute: readonly Pair[];
  }
>;
