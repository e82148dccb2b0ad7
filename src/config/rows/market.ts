/*
 * Makes cfg_market known to the global Tables interface, with optional refresh columns.
 */
import type { Cell, Row } from './Row';

declare global {
  interface Tables {
    cfg_market: MarketRow;
  }
}

/** A shop. */
export type MarketRow = Row<
  'cfg_market',
  {
    id: number;
    name: string;
    refresh?: Cell;
    day_refresh?: Cell;
    uiview?: ViewId;
  }
>;
