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
    /** Respawn time in seconds. */
    resurrection: number;
    /** The daily window, as "hh:mm:ss". */
    time_limit: readonly [from: string, to: string];
    close_time?: Cell;
    reset?: Cell;
    /** Its maximum HP. */
    hp_limit: number;
    minus_limit?: Cell;
    /** [rank of the guild, drop] */
    rank_award: readonly Pair[];
    /** Drops for taking part and for the last hit. */
    join_award: readonly number[];
    kill_award: readonly number[];
    /** Guild funds for each member who is rewarded. */
    sect_money: number;
  }
>;
