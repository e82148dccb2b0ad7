import type { Pair, Row } from './Row';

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
    /** Diamonds and goods on top of the first purchase, and of any other one. */
    first?: number;
    first_item?: readonly Pair[];
    gain?: number;
    rebate?: number;
    gift?: readonly Pair[];
    vip_exp?: number;
    src?: string;
    tips?: string;
    good_name?: string;
    unit_name?: string;
  }
>;
