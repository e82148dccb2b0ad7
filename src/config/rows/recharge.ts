import type { Cell, Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_recharge: RechargeRow;
  }
}

export type RechargeRow = Row<
  'cfg_recharge',
  {
    id: number;
    type: number;
    /** In hundredths of a yuan. */
    charge_count: number;
    first?: number;
    first_item?: readonly Pair[];
    gain?: number;
    rebate?: Cell;
    gift?: readonly Pair[];
    vip_exp?: number;
    src?: string;
    tips?: string;
    good_name?: string;
    unit_name?: string;
  }
>;
