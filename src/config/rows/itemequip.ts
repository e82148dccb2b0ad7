import type { Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_itemequip: ItemequipRow;
  }
}

/** The equipment data of an item. */
export type ItemequipRow = Row<
  'cfg_itemequip',
  {
    id: number;
    name: string;
    rare: number;
    /** Equipment slot, 1 to 10. */
    parts: number;
    /** Experience gained by melting it. */
    melting?: number;
    equip_lvl?: number;
    base_attribute: readonly Pair[];
    high_num?: number;
    high_attribute?: readonly Pair[];
    /** Passive skills that the wearer has. */
    equip_skill?: readonly number[];
    mode?: number;
  }
>;
