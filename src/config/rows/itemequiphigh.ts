import type { Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_itemequiphigh: ItemequiphighRow;
  }
}

/** The super-master level that a count of extra attributes gives. */
export type ItemequiphighRow = Row<
  'cfg_itemequiphigh',
  {
    count: number;
    lvl: number;
    attribute_high?: readonly Pair[];
  }
>;
