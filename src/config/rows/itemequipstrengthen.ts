/*
 * Registers the row type of cfg_itemequipstrengthen in the global Tables interface.
 */
import type { Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_itemequipstrengthen: ItemequipstrengthenRow;
  }
}

/** A level of strengthening of one part. */
export type ItemequipstrengthenRow = Row<
  'cfg_itemequipstrengthen',
  {
    id: number;
    lv: number;
    type?: number;
    /**
     * A list, so one row can name several parts.
     */
    parts: readonly number[];
    attribute: readonly Pair[];
    addition?: readonly Pair[];
    item?: readonly Pair[];
    broadcast?: number;
    level_limit?: number;
    msg_id?: number;
  }
>;
