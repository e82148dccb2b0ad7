import type { Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_quickbattle: QuickbattleRow;
  }
}

/** What training gives: the earnings of some idle time at once. */
export type QuickbattleRow = Row<
  'cfg_quickbattle',
  {
    id: number;
    /** Hour of the day. */
    reset_time?: number;
    /** By VIP grade: [grade, uses a day] */
    use_num?: readonly Pair[];
    /** By the uses already made: [use, diamonds] */
    use_cost?: readonly Pair[];
    /** Seconds that one use is worth, what each use adds, and the most there can be. */
    time?: number;
    time_add?: number;
    time_limit?: number;
    /** The first one tells about the state that comes with it. */
    buff_add?: readonly number[];
  }
>;
