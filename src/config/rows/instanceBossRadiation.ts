import type { Cell, Row } from './Row';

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
    /** What the owner gains while so many others are there. */
    attribute?: readonly (readonly [players: number, attribute: number, value: number])[];
    /** Drops; the first one is shown. */
    award?: readonly number[];
    broadcast?: number;
  }
>;
