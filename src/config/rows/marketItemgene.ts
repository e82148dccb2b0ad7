import type { Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_marketItemgene: MarketItemgeneRow;
  }
}

/** An article of the prop shop (ids from 10001) or the gene shop (ids from 20001). */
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
    /** The actual price. */
    discount?: readonly Pair[];
    /** Lifetime purchase limit per player. */
    permanent_purchase?: number;
    /** Purchase limit, which resets after a cooldown in seconds from the last purchase. */
    buy?: number;
    buy_time?: number;
    /** Daily purchase limit, and the hour at which it resets. */
    daily_purchase?: number;
    daily_reply?: number;
    weekly_purchase?: number;
    weekly_reply?: readonly [weekday: number, hour: number];
    /** Shown only if the team has this many heroes of that level. */
    buy_lv?: readonly [heroes: number, level: number];
    buy_explain?: string;
    heat?: number;
  }
>;
