import type { Cell, Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_sectReward: SectRewardRow;
  }
}

/** A level of the guild's mission hall. */
export type SectRewardRow = Row<
  'cfg_sectReward',
  {
    sect_lvl: number;
    reward_num: number;
    auto_mission?: Cell;
    auto_mission_rate?: Cell;
    free_refresh?: number;
    'refresh_time '?: Cell;
    free_mission_id?: Cell;
    free_mission_rate?: Cell;
    gold_cost?: readonly Pair[];
    gold_mission_id?: Cell;
    gold_mission_rate?: Cell;
    contribution_award?: readonly Pair[];
    contribution_up_limit?: readonly Pair[];
  }
>;
