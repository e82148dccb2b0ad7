import type { Cell, Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_quickbattle: QuickbattleRow;
  }
}

export type QuickbattleRow = Row<
  'cfg_quickbattle',
  {
    id: number;
    reset_time?: Cell;
    use_num?: number;
    use_cost?: readonly Pair[];
    time?: number;
    time_add?: Cell;
    time_limit?: Cell;
    buff_add?: Cell;
  }
>;
