import type { Cell, Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_marketGift: MarketGiftRow;
  }
}

export type MarketGiftRow = Row<
  'cfg_marketGift',
  {
    id: number;
    type?: number;
    shop_grid?: number;
    explain?: string;
    hero_id?: number;
    grid_num?: number;
    type_id?: number;
    item: readonly Pair[];
    price?: readonly Pair[];
    discount?: readonly Pair[];
    daily_purchase?: number;
    daily_reply?: Cell;
    buy_lv?: Cell;
    weight?: number;
  }
>;
