import type { Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_marketItemgene: MarketItemgeneRow;
  }
}

/** What the prop shop (from 10001 on) and the gene shop (from 20001 on) sell. */
export type MarketItemgeneRow = Row<
  'cfg_marketItemgene',
  {
    id: number;
    type: number;
    /** Classes for which the gene shop sells it. */
    hero_id?: readonly number[];
    gene_commodity?: readonly (readonly [gene: number, level: number])[];
    item?: readonly Pair[];
    /** Old price: [currency, amount] */
    original?: readonly Pair[];
    /** The price. */
    discount?: readonly Pair[];
    /** Pieces that a player may ever buy. */
    permanent_purchase?: number;
    /** Pieces until a pause of so many seconds after the last purchase. */
    buy?: number;
    buy_time?: number;
    /** Pieces a day, and the hour at which the day begins. */
    daily_purchase?: number;
    daily_reply?: number;
    weekly_purchase?: number;
    weekly_reply?: readonly [weekday: number, hour: number];
    /** Shown only to a team with so many heroes of that level. */
    buy_lv?: readonly [heroes: number, level: number];
    buy_explain?: string;
    heat?: number;
  }
>;
