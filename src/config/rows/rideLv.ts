/*
 * Types one row per mount master level. Costs and bonuses are optional, so code that reads them
 * must handle their absence.
 */
import type { Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_rideLv: RideLvRow;
  }
}

/** A level of the mount master. */
export type RideLvRow = Row<
  'cfg_rideLv',
  {
    ride_lv: number;
    ride_lv_rank: number;
    ride_lv_star: number;
    num_limit: number;
    item_cost?: readonly Pair[];
    ride_lv_attribute?: readonly Pair[];
    ride_hp_add?: number;
    ride_att_add?: number;
  }
>;
