import type { Row } from './Row';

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
    /** Seconds until it is back. */
    reborn_cd?: number;
    /** Its HP, and what it takes from each team in a second. */
    hp_limit?: number;
    minus_hp?: number;
    /** What the owner gains while so many others are there. */
    attribute?: readonly (readonly [players: number, attribute: number, value: number])[];
    /** Drops; the first one is shown. */
    award?: readonly number[];
  }
>;
