/*
 * Declares the row of cfg_missionDaily, whose columns missions.ts lists as well, so edit the two
 * together.
 */
import type { Cell, Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_missionDaily: MissionDailyRow;
  }
}

/** A daily task. */
export type MissionDailyRow = Row<
  'cfg_missionDaily',
  {
    id: number;
    classify_id: number;
    mis_id: number;
    title: string;
    time?: string;
    form?: string;
    condition?: Cell;
    describe?: string;
    /** The function that must be open. */
    complete1?: number;
    complete2?: Cell;
    award?: readonly Pair[];
    /**
     * A Cell here, although cfg_missionDailyactive types its column of this name as pairs.
     */
    active_award?: Cell;
    award_limit?: number;
    recover_times?: Cell;
    recover_cost?: number;
    icon: string;
    guide?: number;
  }
>;
