/** Tables of daily rewards and activities. */

import type { Cell, Pair } from './Row';

declare global {
  interface Tables {
    cfg_activity: {
      id: number;
      type: number;
      state?: string;
      /** Each entry is [kind, "05:00:00"]. */
      reset_time?: readonly Cell[];
      cost?: Pair;
      free?: number;
      limit_lv?: readonly Cell[];
      start_server?: readonly Cell[];
      merge_server?: readonly Cell[];
      /** Each entry is [first day, last day], with dates like "2020-12-16". */
      natural_time?: readonly Cell[];
      cycle_time?: readonly Cell[];
      start_time?: readonly Cell[];
      end_time?: readonly Cell[];
    };

    /** The contents of an appraisal box. */
    cfg_identifyTreasures: {
      id: number;
      award?: Cell;
      /** Its weight when boxes are dealt. */
      appear?: number;
      drop_id?: number;
      /** "yellow" or "white". */
      effect?: string;
      shake?: Cell;
    };

    /** An award for reaching a level. */
    cfg_levelAward: {
      id: number;
      level: readonly [heroes: number, level: number];
      awards: readonly Pair[];
      money?: readonly Pair[];
      quota?: number;
    };

    /** A day of signing in. */
    cfg_signIn: {
      id: number;
      type?: number;
      type1?: number;
      state: string;
      award: Pair;
      vip_award?: Cell;
      /** Reward for signing in on this many days in total. */
      add_award?: Pair;
    };

    cfg_treasurefever: {
      id: number;
      /** 1 grand prize, 2 top prizes. */
      type?: number;
      reward: Pair;
      lv: number;
    };

    cfg_tree: {
      id: number;
      /** Cost in diamonds. */
      consume: number;
      gold: number;
      crit_two?: number;
      crit_three?: number;
      crit_five?: number;
      crit_ten?: number;
      v1?: number;
      v2?: number;
      v3?: number;
      v4?: number;
      v5?: number;
      v6?: number;
      v7?: number;
      v8?: number;
      v9?: number;
      v10?: number;
      v11?: number;
      v12?: number;
      v13?: number;
      v14?: number;
      v15?: number;
    };

    /** The wishing well of a campaign. Prices are a currency and its amount. */
    cfg_wishingwell: {
      id: number;
      activity_type?: number;
      /** The rare prizes. */
      awards_show1?: readonly Pair[];
      awards_show2?: readonly Pair[];
      /** The chances of all prizes, the rare ones first. */
      drop?: readonly number[];
      /** Free wishes a day. */
      free_vow?: number;
      /** Price of one wish. */
      vow1?: Pair;
      /** Price of ten wishes. */
      vow2?: Pair;
      /** Luck that a wish adds. */
      vow_integral?: number;
      /** The luck required for each reward. */
      luck?: readonly number[];
      luck_award?: readonly Pair[];
      /** A rare prize is guaranteed after this many wishes without one. */
      guarantee?: number;
      trigger?: Cell;
    };
  }
}
