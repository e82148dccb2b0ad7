import type { Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_uavstrength: UavstrengthRow;
  }
}

/** A step of a drone. The next one has the next id. */
export type UavstrengthRow = Row<
  'cfg_uavstrength',
  {
    id: number;
    uav_id: number;
    lv: number;
    rank: number;
    skill?: number;
    limit: number;
    attributes: readonly Pair[];
  }
>;
