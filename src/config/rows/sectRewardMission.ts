/*
 * Types the guild missions. Speed-ups depend on the VIP grade: a `frequency` entry [5, 3] means
 * three at grade 5.
 */
import type { Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_sectRewardMission: SectRewardMissionRow;
  }
}

export type SectRewardMissionRow = Row<
  'cfg_sectRewardMission',
  {
    id: number;
    star: number;
    name: string;
    icon?: string;
    time: number;
    award_drop_id?: readonly number[];
    /** [VIP grade, speed-ups] */
    frequency?: readonly Pair[];
    reduce_time?: number;
  }
>;
