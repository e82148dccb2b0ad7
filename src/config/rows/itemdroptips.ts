/*
 * Gives cfg_itemdroptips its row type; items.ts repeats these columns, so change both together.
 */
import type { Cell, Row } from './Row';

declare global {
  interface Tables {
    cfg_itemdroptips: ItemdroptipsRow;
  }
}

export type ItemdroptipsRow = Row<
  'cfg_itemdroptips',
  {
    id: number;
    item_id?: number;
    show_boss?: Cell;
    show_chatid?: Cell;
    text?: string;
  }
>;
