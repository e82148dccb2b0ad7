/*
 * Types a row of cfg_treasurefever, from which the treasure board's candidates and fixed prizes
 * are filtered.
 */
import type { Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_treasurefever: TreasurefeverRow;
  }
}

export type TreasurefeverRow = Row<
  'cfg_treasurefever',
  {
    id: number;
    /** 1 grand prize, 2 top prizes. */
    type?: number;
    reward: Pair;
    /**
     * The board layer, which prizeRowsOf compares for equality.
     */
    lv: number;
  }
>;
