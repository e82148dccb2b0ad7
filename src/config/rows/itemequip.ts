import type { Cell, Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_itemequip: ItemequipRow;
  }
}

/** What an item is as equipment. */
export type ItemequipRow = Row<
  'cfg_itemequip',
  {
    id: number;
    name: string;
    rare: number;
    /** 1 to 10, where it is worn. */
    parts: number;
    /** Experience that it melts into. */
    melting?: number;
    equip_lvl?: number;
    base_attribute: readonly Pair[];
    high_num?: number;
    high_attribute?: readonly Pair[];
    equip_skill?: Cell;
    mode?: number;
  }
>;
