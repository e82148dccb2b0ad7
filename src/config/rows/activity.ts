import type { Cell, Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_activity: ActivityRow;
  }
}

export type ActivityRow = Row<
  'cfg_activity',
  {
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
  }
>;
