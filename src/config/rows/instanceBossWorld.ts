import type { Cell, Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_instanceBossWorld: InstanceBossWorldRow;
  }
}

/** A world boss. */
export type InstanceBossWorldRow = Row<
  'cfg_instanceBossWorld',
  {
    id: number;
    instance_type?: number;
    /** Tier. */
    sort: number;
    map_safety_id: number;
    map_boss_id: number;
    name: string;
    lvl_limit?: readonly [heroes: number, level: number];
    boss_id: readonly number[];
    blood_num: number;
    reborn_cd?: number;
    hp_limit?: Cell;
    minus_hp?: Cell;
    attribute?: readonly Pair[];
    award?: Cell;
  }
>;
