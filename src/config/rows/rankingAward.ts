import type { Cell, Row } from './Row';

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
    rank1?: Cell;
    activity_id?: number;
    awards: readonly Cell[];
    icon_path?: string;
  }
>;
