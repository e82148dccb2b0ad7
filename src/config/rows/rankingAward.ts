import type { Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_rankingAward: RankingAwardRow;
  }
}

export type RankingAwardRow = Row<
  'cfg_rankingAward',
  {
    id: number;
    type: number;
    award_name: string;
    /** The first and last rank of the range. */
    rank1?: Pair;
    activity_id?: number;
    awards: readonly (readonly number[])[];
    icon_path?: string;
  }
>;
