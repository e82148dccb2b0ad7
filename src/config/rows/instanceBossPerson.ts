import type { Pair, Row } from './Row';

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
    /** So many heroes have to have reached the level. */
    lv?: readonly [heroes: number, level: number];
    map_boss_id: number;
    monster_id: readonly number[];
    /** The first item is what a challenge costs. */
    expend?: readonly Pair[];
    pass_time?: number;
    pass_power?: number;
    /** Seconds of a fight. */
    time?: number;
    /** The first one is the drop. */
    award?: readonly number[];
    /** Layers of its HP bar. */
    blood_num?: number;
  }
>;
