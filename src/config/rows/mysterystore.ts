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
    /** 3: sells for talent shards, 4: for pure water, else a tab of the mall. */
    type: number;
    lvl?: number;
    /** Places. */
    count?: number;
    /** Row of cfg_functionopen. */
    open_id?: number;
    cost_item?: Pair;
    /** By refreshes done. */
    currency_cost?: readonly Pair[];
    /** Groups of goods that are always there, and how many of each. */
    goods_stable?: readonly number[];
    count_fixed?: readonly number[];
    /** The group from which the other places are filled. */
    goods_random?: number;
    shop_icon?: string;
    shop_name?: string;
  }
>;
