import type { Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_genefuse: GenefuseRow;
  }
}

/** A star rank for genes, and the cost of reaching it. */
export type GenefuseRow = Row<
  'cfg_genefuse',
  {
    lv: number;
    name?: string;
    attribute?: readonly Pair[];
    cost_self_gene?: readonly [star: number, count: number];
    cost_other_gene?: readonly [star: number, count: number];
    cost_item?: readonly Pair[];
    cost_gold?: readonly Pair[];
    syschar?: number;
  }
>;
