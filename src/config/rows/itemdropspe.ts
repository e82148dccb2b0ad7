/*
 * Describes a cfg_itemdropspe row, in which every column except the id may be absent.
 */
import type { Cell, Row } from './Row';

declare global {
  interface Tables {
    cfg_itemdropspe: ItemdropspeRow;
  }
}

export type ItemdropspeRow = Row<
  'cfg_itemdropspe',
  {
    id: number;
    true_id?: number;
    type?: number;
    time_limit?: Cell;
    drop_id?: number;
  }
>;
