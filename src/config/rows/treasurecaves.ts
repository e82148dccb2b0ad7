/*
 * Types a row of cfg_treasurecaves for the global Tables. Level, challenge time and bosses are
 * required, while award and scene may be missing.
 */
import type { Cell, Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_treasurecaves: TreasurecavesRow;
  }
}

/** A floor of the treasure caves. */
export type TreasurecavesRow = Row<
  'cfg_treasurecaves',
  {
    id: number;
    type?: number;
    lv: number;
    scene?: number;
    challenge_time: number;
    boss_id: readonly Pair[];
    award?: readonly number[];
    grow?: Cell;
  }
>;
