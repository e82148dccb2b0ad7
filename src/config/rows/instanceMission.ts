import type { Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_instanceMission: InstanceMissionRow;
  }
}

/** A fight that belongs to a task. */
export type InstanceMissionRow = Row<
  'cfg_instanceMission',
  {
    id: number;
    mis_id: number;
    name?: string;
    type?: number;
    time?: number;
    map_id: number;
    /** Each entry starts with a monster id. */
    monster: readonly (readonly number[])[];
    gold_award?: readonly Pair[];
    drop_award?: readonly Pair[];
    exp_award?: number;
    view?: number;
  }
>;
