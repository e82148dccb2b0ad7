import type { Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_genelv: GenelvRow;
  }
}

/** A gene level, and the cost of reaching it. */
export type GenelvRow = Row<
  'cfg_genelv',
  {
    lv: number;
    name?: string;
    hero_lv: number;
    attribute?: readonly Pair[];
    cost_item?: readonly Pair[];
    cost_gold?: readonly Pair[];
    quality: number;
    syschar?: number;
  }
>;
