import type { Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_rideRefit: RideRefitRow;
  }
}

/** A level of a mount's part. The id is 1000000 + 1000 × hero + 100 × part + level. */
export type RideRefitRow = Row<
  'cfg_rideRefit',
  {
    ride_refit_lv: number;
    hero_id: number;
    part_id: number;
    lv: number;
    name: string;
    part_icon?: string;
    previous_lv_limit?: number;
    num_limit?: number;
    item_cost?: readonly Pair[];
    attribute?: readonly Pair[];
  }
>;
