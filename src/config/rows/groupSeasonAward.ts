/*
 * Registers awards for a span of ranks, counted either on one server or across all of them.
 */
import type { Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_groupSeasonAward: GroupSeasonAwardRow;
  }
}

export type GroupSeasonAwardRow = Row<
  'cfg_groupSeasonAward',
  {
    id: number;
    /** 1 this server, 2 all servers. */
    type: number;
    ranking: readonly [first: number, last: number];
    awards: readonly Pair[];
  }
>;
