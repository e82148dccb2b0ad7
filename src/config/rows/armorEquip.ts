import type { Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_armorEquip: ArmorEquipRow;
  }
}

/** A part of a booster armour. Its id is also an item's. */
export type ArmorEquipRow = Row<
  'cfg_armorEquip',
  {
    id: number;
    item_type?: number;
    /** Stars. */
    rank: number;
    /** The suits that it counts for; two at most are shown. */
    type: readonly number[];
    attribute: readonly Pair[];
    /** Parts that one composition uses up. */
    need_num?: number;
    score?: number;
    broadcast?: number;
  }
>;
