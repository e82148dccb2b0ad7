import type { GeneEntry, Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_first_recharge: FirstRechargeRow;
  }
}

/** A day of the first recharge. */
export type FirstRechargeRow = Row<
  'cfg_first_recharge',
  {
    date: number;
    /** Recharges on offer before the first one. */
    add_diamond: readonly number[];
    award: readonly Pair[];
    gene_award?: readonly GeneEntry[];
    title?: string;
    ad_string?: string;
  }
>;
