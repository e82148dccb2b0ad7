import type { Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_footLv: FootLvRow;
  }
}

/** A level of a footprint. The id is 1000 × footprint + level. */
export type FootLvRow = Row<
  'cfg_footLv',
  {
    id: number;
    foot_id: number;
    foot_lv: number;
    upgrade_cost?: readonly Pair[];
    /** [skill, level] */
    skill?: readonly Pair[];
    attributes?: readonly Pair[];
  }
>;
