import type { Cell, Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_instanceBossRadiation: InstanceBossRadiationRow;
  }
}

/** A boss of the radiation jungle. */
export type InstanceBossRadiationRow = Row<
  'cfg_instanceBossRadiation',
  {
    id: number;
    instance_type?: number;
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
    radiation_add?: number;
    attribute?: readonly Pair[];
    award?: Cell;
    broadcast?: number;
  }
>;
