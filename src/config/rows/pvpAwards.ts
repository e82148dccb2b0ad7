/*
 * Links cfg_pvpAwards rows to awards by ranking.
 */
import type { Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_pvpAwards: PvpAwardsRow;
  }
}

export type PvpAwardsRow = Row<
  'cfg_pvpAwards',
  {
    id: number;
    /**
     * [4, 10] reads as first 4, last 10.
     */
    ranking: readonly [first: number, last: number];
    awards: readonly Pair[];
    title?: number;
  }
>;
