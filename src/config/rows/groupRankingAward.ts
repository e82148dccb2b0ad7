/*
 * Registers a table whose rows tie a required number of points to a list of awards.
 */
import type { Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_groupRankingAward: GroupRankingAwardRow;
  }
}

export type GroupRankingAwardRow = Row<
  'cfg_groupRankingAward',
  {
    id: number;
    /** Points needed. */
    integration: number;
    awards: readonly Pair[];
  }
>;
