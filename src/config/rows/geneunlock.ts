import type { Cell, Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_geneunlock: GeneunlockRow;
  }
}

/** A stage of a hero's genes. The id is 100000 + 100 × class + stage. */
export type GeneunlockRow = Row<
  'cfg_geneunlock',
  {
    id: number;
    hero_id: number;
    lv: number;
    need_lv?: number;
    attribute?: readonly Pair[];
    skill?: readonly number[];
    wear_unlock?: Cell;
    cost_item?: readonly Pair[];
    cost_gold?: readonly Pair[];
    icon?: string;
    dec?: string;
    talent_name?: string;
    special_ef?: Cell;
    unlock_ac?: Cell;
  }
>;
