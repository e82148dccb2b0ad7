/*
 * Types the rows that link an `integral_need` to a list of award pairs.
 */
import type { Cell, Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_sectBox: SectBoxRow;
  }
}

export type SectBoxRow = Row<
  'cfg_sectBox',
  {
    id: number;
    award: readonly Pair[];
    integral_need: number;
    /** HTML. */
    award_describe?: string;
    help?: Cell;
  }
>;
