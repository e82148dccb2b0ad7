/*
 * Types one row per mission hall level. The key `refresh_time ` ends with a space, so it has to be
 * read with brackets and that exact string.
 */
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
    auto_mission?: readonly number[];
    /**
     * A list separate from `auto_mission`; the types do not enforce equal lengths.
     */
    auto_mission_rate?: readonly number[];
    free_refresh?: number;
    'refresh_time '?: Cell;
    free_mission_id?: readonly number[];
    free_mission_rate?: readonly number[];
    gold_cost?: readonly Pair[];
    gold_mission_id?: readonly number[];
    gold_mission_rate?: readonly number[];
    contribution_award?: readonly Pair[];
    contribution_up_limit?: readonly Pair[];
  }
>;
