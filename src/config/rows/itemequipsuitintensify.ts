import type { Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_itemequipsuitintensify: ItemequipsuitintensifyRow;
  }
}

/** A step of an elite suit. */
export type ItemequipsuitintensifyRow = Row<
  'cfg_itemequipsuitintensify',
  {
    id: number;
    intensify_parts: number;
    intensify_lv: number;
    quality?: number;
    /** One of these general steps must be reached. */
    intensify_lcondition?: readonly number[];
    intensify_item?: readonly Pair[];
    return_item?: readonly Pair[];
    suit_attribute: number;
    parts_name?: string;
    src?: string;
  }
>;
