import type { Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_instanceSingleAward: InstanceSingleAwardRow;
  }
}

/** A reward, buff or offer in the barrier. */
export type InstanceSingleAwardRow = Row<
  'cfg_instanceSingleAward',
  {
    id: number;
    /** 1 items, 2 buff, 3 offer. */
    type: number;
    order?: number;
    rate?: number;
    item_award?: readonly Pair[];
    buff_type?: number;
    buff_icon?: string;
    buff_name?: string;
    attribute?: Pair;
    percent?: number;
    num_limit?: number;
    sell_item?: Pair;
    sell_price?: Pair;
  }
>;
