/*
 * Describes the arena's tiers for the global `Tables`. A tier spans a `ranking` range given lowest
 * first, and must have an `award` and a `name`.
 */
import type { Cell, Row } from './Row';

declare global {
  interface Tables {
    cfg_arenamatching: ArenamatchingRow;
  }
}

/** A tier of the arena, 1 to 7. */
export type ArenamatchingRow = Row<
  'cfg_arenamatching',
  {
    id: number;
    ranking: readonly [lowest: number, highest: number];
    matching1?: readonly Cell[];
    award: number;
    reset?: number;
    icon?: string;
    /** BBCode. */
    name: string;
    result?: Cell;
    result1?: Cell;
    robot?: Cell;
  }
>;
