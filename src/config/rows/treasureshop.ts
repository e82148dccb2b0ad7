/*
 * Types a row of cfg_treasureshop, in which no column is optional.
 */
import type { Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_treasureshop: TreasureshopRow;
  }
}

export type TreasureshopRow = Row<
  'cfg_treasureshop',
  {
    id: number;
    goods_id: number;
    price: Pair;
    frequency: number;
  }
>;
