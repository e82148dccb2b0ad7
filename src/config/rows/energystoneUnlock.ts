/*
 * Registers `cfg_energystoneUnlock` in the global `Tables`; both of its columns are required.
 */
import type { Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_energystoneUnlock: EnergystoneUnlockRow;
  }
}

export type EnergystoneUnlockRow = Row<
  'cfg_energystoneUnlock',
  {
    unlock_num: number;
    unlock_cost: readonly Pair[];
  }
>;
