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
    /** The first entry is the pack that is displayed. */
    item: readonly Pair[];
    /** Price before the discount: [currency, amount] */
    price?: readonly Pair[];
    /** The actual price, 0 if free. */
    discount?: readonly Pair[];
    daily_purchase?: number;
    daily_reply?: Cell;
    buy_lv?: Cell;
    weight?: number;
  }
>;
