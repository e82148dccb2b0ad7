import type { Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_armorEquip: ArmorEquipRow;
  }
}

/** A booster armour part. Its id is also an item id. */
export type ArmorEquipRow = Row<
  'cfg_armorEquip',
  {
    id: number;
    item_type?: number;
    /** Number of stars. */
    rank: number;
    /** The suits it counts towards. At most two are shown. */
    type: readonly number[];
    attribute: readonly Pair[];
    /** Number of parts that one composition consumes. */
    need_num?: number;
    score?: number;
    broadcast?: number;
  }
>;
