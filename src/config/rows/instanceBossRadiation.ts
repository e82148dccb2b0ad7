import type { Row } from './Row';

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
    /** Name of the part of the jungle where it lives. */
    sort: string;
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
    /** Radiation that a nearby player gains per second. */
    radiation_add?: number;
    /** The owner's attribute bonus by the number of other players present. */
    attribute?: readonly (readonly [players: number, attribute: number, value: number])[];
    /** Drop ids. The first one is displayed. */
    award?: readonly number[];
    broadcast?: number;
  }
>;
