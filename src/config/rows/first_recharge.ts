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
    /** Products offered before the first recharge. */
    add_diamond: readonly number[];
    award: readonly Pair[];
    gene_award?: readonly GeneEntry[];
    title?: string;
    ad_string?: string;
  }
>;
