/*
 * Types the mount rows and adds them to the global `Tables`. A row is identified by `ride_id`, as
 * there is no plain `id` column.
 */
import type { Cell, Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_ride: RideRow;
  }
}

/** A mount. */
export type RideRow = Row<
  'cfg_ride',
  {
    ride_id: number;
    ride_name: string;
    ride_rare?: Cell;
    ride_icon: string;
    ride_mode_id: number;
    sort?: number;
    ride_attribute: readonly Pair[];
    ride_skill_id?: Cell;
    ui_id?: number;
    rare: number;
    /** The rider's animations on it. */
    ride?: readonly [idle: string, run: string];
  }
>;
