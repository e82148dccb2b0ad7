/*
 * Types a row of cfg_timeLimlitedGift for the global Tables. That exact spelling is the key under
 * which TableSet exposes the table, so callers depend on it.
 */
import type { Cell, Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_timeLimlitedGift: TimeLimlitedGiftRow;
  }
}

export type TimeLimlitedGiftRow = Row<
  'cfg_timeLimlitedGift',
  {
    id: number;
    name: string;
    /** Its button on the main screen. */
    mid?: number;
    trigger_type: number;
    trigger_parameters?: Cell;
    gift_content: readonly Pair[];
    last_time?: number;
    cost?: number;
    show?: number;
    show_id?: number;
  }
>;
