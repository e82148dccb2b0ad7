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
    /** Price in hundredths of a yuan. */
    charge_count: number;
    /** Bonus diamonds for the first purchase. Later purchases get `rebate` instead. */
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
