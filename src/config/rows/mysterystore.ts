import type { Cell, Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_mysterystore: MysterystoreRow;
  }
}

export type MysterystoreRow = Row<
  'cfg_mysterystore',
  {
    id: number;
    class?: number;
    type: number;
    lvl?: number;
    count?: number;
    open_id?: number;
    cost_item?: Pair;
    /** By refreshes done. */
    currency_cost?: readonly Pair[];
    goods_stable?: Cell;
    count_fixed?: Cell;
    goods_random?: Cell;
    shop_icon?: string;
    shop_name?: string;
  }
>;
