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
    /** Respawn time in seconds. */
    reborn_cd?: number;
    /** Its HP. `minus_hp` is the damage it deals to each team per second. */
    hp_limit?: number;
    minus_hp?: number;
    /** The owner's attribute bonus by the number of other players present. */
    attribute?: readonly (readonly [players: number, attribute: number, value: number])[];
    /** Drop ids. The first one is displayed. */
    award?: readonly number[];
  }
>;
