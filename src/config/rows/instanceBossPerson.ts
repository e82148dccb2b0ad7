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
    /** The hero that this chain of bosses belongs to. */
    classify: number;
    instance_type?: number;
    name: string;
    /** This many heroes must have reached the level. */
    lv?: readonly [heroes: number, level: number];
    map_boss_id: number;
    monster_id: readonly number[];
    /** The first item is the cost of a challenge. */
    expend?: readonly Pair[];
    pass_time?: number;
    pass_power?: number;
    /** Time limit in seconds. */
    time?: number;
    /** The first entry is the drop id. */
    award?: readonly number[];
    /** Number of layers in its HP bar. */
    blood_num?: number;
  }
>;
