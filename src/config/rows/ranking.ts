import type { Cell, Row } from './Row';

declare global {
  interface Tables {
    cfg_ranking: RankingRow;
  }
}

/** A leaderboard. */
export type RankingRow = Row<
  'cfg_ranking',
  {
    id: number;
    ranking_name: string;
    icon?: string;
    detail?: string;
    rule?: Cell;
    activity_id?: number;
    uiview_id?: ViewId;
    order?: number;
    open_day?: Cell;
    /** Packages on sale during a race: [item, currency, price], or a row of cfg_recharge. */
    diamond_packages?: readonly (readonly number[])[];
  }
>;
