import type { Pair, Row } from './Row';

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
    /** 3 sells for talent shards, 4 for pure water. Other types are tabs of the mall. */
    type: number;
    lvl?: number;
    /** Number of slots. */
    count?: number;
    /** Row of cfg_functionopen. */
    open_id?: number;
    cost_item?: Pair;
    /** Refresh price by the number of refreshes already made. */
    currency_cost?: readonly Pair[];
    /** Groups of goods that are always offered, and how many of each. */
    goods_stable?: readonly number[];
    count_fixed?: readonly number[];
    /** The group that fills the remaining slots. */
    goods_random?: number;
    shop_icon?: string;
    shop_name?: string;
  }
>;
