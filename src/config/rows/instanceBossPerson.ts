import type { Cell, Row } from './Row';

declare global {
  interface Tables {
    cfg_instanceBossPerson: InstanceBossPersonRow;
  }
}

/** A personal boss. */
export type InstanceBossPersonRow = Row<
  'cfg_instanceBossPerson',
  {
    id: number;
    /** Hero. */
    classify: number;
    instance_type?: number;
    name: string;
    lv?: Cell;
    map_boss_id: number;
    monster_id: readonly number[];
    expend?: Cell;
    pass_time?: number;
    pass_power?: number;
    time?: number;
    award?: Cell;
    blood_num?: number;
  }
>;
