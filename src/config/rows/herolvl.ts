import type { Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_herolvl: HerolvlRow;
  }
}

/** A level of a hero. */
export type HerolvlRow = Row<
  'cfg_herolvl',
  {
    lvl: number;
    rank?: number;
    rank_lvl?: number;
    name?: string;
    /** Experience needed for the next level. */
    exp: number;
    /** From this amount on, the experience pool is full. Unlimited if absent. */
    limit_exp?: number;
    attribute?: readonly Pair[];
    basics_exp?: number;
    lv_limit?: readonly [heroes: number, level: number];
  }
>;
