import type { Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_quickbattle: QuickbattleRow;
  }
}

/** Training settings. Training pays out a period of idle rewards at once. */
export type QuickbattleRow = Row<
  'cfg_quickbattle',
  {
    id: number;
    /** Hour of the day. */
    reset_time?: number;
    /** One [grade, uses per day] pair per VIP grade. */
    use_num?: readonly Pair[];
    /** [use, diamonds], indexed by the number of uses already made. */
    use_cost?: readonly Pair[];
    /** Idle seconds that one use is worth. `time_add` is added per use, up to `time_limit`. */
    time?: number;
    time_add?: number;
    time_limit?: number;
    /** The first entry is the row of cfg_stateNofight whose description is shown. */
    buff_add?: readonly number[];
  }
>;
