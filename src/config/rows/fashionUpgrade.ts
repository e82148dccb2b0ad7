import type { Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_fashionUpgrade: FashionUpgradeRow;
  }
}

/** A level of a fashion. The id is 1000 × fashion + level. */
export type FashionUpgradeRow = Row<
  'cfg_fashionUpgrade',
  {
    id: number;
    fasion_id: number;
    fasion_lv: number;
    upgrade_cost?: readonly Pair[];
    /** [skill, level] */
    skill?: readonly Pair[];
    attributes?: readonly Pair[];
  }
>;
