import type { Cell, Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_marketItemgene: MarketItemgeneRow;
  }
}

export type MarketItemgeneRow = Row<
  'cfg_marketItemgene',
  {
    id: number;
    type: number;
    hero_id?: number;
    gene_commodity?: Cell;
    item?: readonly Pair[];
    original?: readonly Pair[];
    discount?: readonly Pair[];
    permanent_purchase?: number;
    buy?: Cell;
    buy_time?: Cell;
    daily_purchase?: number;
    daily_reply?: Cell;
    weekly_purchase?: number;
    weekly_reply?: Cell;
    buy_lv?: Cell;
    buy_explain?: string;
    heat?: number;
  }
>;
