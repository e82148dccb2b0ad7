/** Tables of matches against players, and of rankings. */

import type { Cell, Pair } from './Row';

declare global {
  interface Tables {
    /** A tier of the arena, 1 to 7. */
    cfg_arenamatching: {
      id: number;
      ranking: readonly [lowest: number, highest: number];
      matching1?: readonly Cell[];
      award: number;
      reset?: number;
      icon?: string;
      /** BBCode. */
      name: string;
      result?: Cell;
      result1?: Cell;
      robot?: Cell;
    };

    /** The reward for a range of arena ranks. */
    cfg_arenarewards: {
      id: number;
      ranking: readonly [first: number, last: number];
      award: number;
    };

    /** A tier of group fights. */
    cfg_groupPVP: {
      id: number;
      ranking: readonly [lowest: number, highest: number];
      matching1?: readonly Cell[];
      reset?: number;
      icon: string;
      /** BBCode. */
      name: string;
      result?: Cell;
    };

    cfg_groupRankingAward: {
      id: number;
      /** Points needed. */
      integration: number;
      awards: readonly Pair[];
    };

    cfg_groupSeasonAward: {
      id: number;
      /** 1 this server, 2 all servers. */
      type: number;
      ranking: readonly [first: number, last: number];
      awards: readonly Pair[];
    };

    cfg_pvpAwards: {
      id: number;
      ranking: readonly [first: number, last: number];
      awards: readonly Pair[];
      title?: number;
    };

    /** A leaderboard. */
    cfg_ranking: {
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
    };

    cfg_rankingActivityAwards: {
      id: number;
      ranking_id: number;
      award_types?: number;
      ranking_area?: readonly [first: number, last: number];
      awards: readonly number[];
      reach_Parameters?: readonly number[];
    };

    cfg_rankingAward: {
      id: number;
      type: number;
      award_name: string;
      /** The first and last rank of the range. */
      rank1?: Pair;
      activity_id?: number;
      awards: readonly (readonly number[])[];
      icon_path?: string;
    };
  }
}
