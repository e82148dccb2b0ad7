/*
 * Adds the table to the global `Tables`, usable without an import. A `ranking_area` of [4, 10]
 * covers ranks 4 to 10.
 */
import type { Row } from './Row';

declare global {
  interface Tables {
    cfg_rankingActivityAwards: RankingActivityAwardsRow;
  }
}

export type RankingActivityAwardsRow = Row<
  'cfg_rankingActivityAwards',
  {
    id: number;
    ranking_id: number;
    award_types?: number;
    ranking_area?: readonly [first: number, last: number];
    awards: readonly number[];
    reach_Parameters?: readonly number[];
  }
>;
