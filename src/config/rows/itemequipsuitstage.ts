/*
 * Shapes cfg_itemequipsuitstage rows like those of cfg_itemequipsuitintensify, apart from some
 * column names and the condition on general steps found there.
 */
import type { Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_itemequipsuitstage: ItemequipsuitstageRow;
  }
}

/** A step of a general suit. */
export type ItemequipsuitstageRow = Row<
  'cfg_itemequipsuitstage',
  {
    id: number;
    suit_parts: number;
    suit_lv: number;
    quality?: number;
    suit_item?: readonly Pair[];
    return_item?: readonly Pair[];
    suit_attribute: number;
    parts_name?: string;
    src?: string;
  }
>;
