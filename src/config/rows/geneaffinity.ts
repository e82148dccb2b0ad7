import type { Cell, Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_geneaffinity: GeneaffinityRow;
  }
}

/** A level of a hero's affinity. The id is 1000000 + 1000 × class + level. */
export type GeneaffinityRow = Row<
  'cfg_geneaffinity',
  {
    id: number;
    hero_id: number;
    lv: number;
    affinity_need: number;
    attribute?: readonly Pair[];
    /** Bonus of the level attributes: 10000 is one percent. */
    skill?: number;
    open_need?: Cell;
    /** [item, affinity gained] */
    item_need?: readonly Pair[];
    dec?: string;
    broadcast?: number;
  }
>;
