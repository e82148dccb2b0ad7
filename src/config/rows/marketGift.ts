import type { Cell, Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_marketGift: MarketGiftRow;
  }
}

/** A pack of the gift shop. The packs of a grid are sold one after the other. */
export type MarketGiftRow = Row<
  'cfg_marketGift',
  {
    id: number;
    type?: number;
    shop_grid?: number;
    /** Title. */
    explain?: string;
    hero_id?: number;
    grid_num?: number;
    /** Set on the extra gift that ends a grid. */
    type_id?: number;
    /** The first one is the pack that is shown. */
    item: readonly Pair[];
    /** Before the discount: [currency, amount] */
    price?: readonly Pair[];
    /** What is paid. 0: free. */
    discount?: readonly Pair[];
    daily_purchase?: number;
    daily_reply?: Cell;
    buy_lv?: Cell;
    weight?: number;
  }
>;
