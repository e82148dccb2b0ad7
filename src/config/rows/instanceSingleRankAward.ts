/*
 * Registers `cfg_instanceSingleRankAward`; a row may lack its interval, its award or both.
 */
import type { Cell, Row } from './Row';

declare global {
  interface Tables {
    cfg_instanceSingleRankAward: InstanceSingleRankAwardRow;
  }
}

export type InstanceSingleRankAwardRow = Row<
  'cfg_instanceSingleRankAward',
  {
    id: number;
    rank_interval?: Cell;
    award?: Cell;
  }
>;
