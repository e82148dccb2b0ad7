/*
 * Adds cfg_levelAward and its row type to the global table map.
 */
import type { Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_levelAward: LevelAwardRow;
  }
}

/** An award for reaching a level. */
export type LevelAwardRow = Row<
  'cfg_levelAward',
  {
    id: number;
    /**
     * [2, 50] reads as two heroes and level 50.
     */
    level: readonly [heroes: number, level: number];
    awards: readonly Pair[];
    money?: readonly Pair[];
    quota?: number;
  }
>;
