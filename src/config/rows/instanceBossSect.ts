import type { Cell, Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_instanceBossSect: InstanceBossSectRow;
  }
}

/** A guild boss. */
export type InstanceBossSectRow = Row<
  'cfg_instanceBossSect',
  {
    id: number;
    intance_type?: number;
    boss_name?: string;
    map_id: number;
    /** The first value of the first pair is the monster. */
    boss_id: readonly Pair[];
    resurrection?: Cell;
    time_limit?: Cell;
    close_time?: Cell;
    reset?: Cell;
    hp_limit?: Cell;
    minus_limit?: Cell;
    rank_award?: readonly Cell[];
    join_award?: readonly Cell[];
    kill_award?: readonly Cell[];
    sect_money?: Cell;
  }
>;
