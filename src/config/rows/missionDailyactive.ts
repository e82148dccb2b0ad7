import type { Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_missionDailyactive: MissionDailyactiveRow;
  }
}

/** A reward chest for daily activity points. */
export type MissionDailyactiveRow = Row<
  'cfg_missionDailyactive',
  {
    id: number;
    vitality: number;
    active_award: readonly Pair[];
  }
>;
