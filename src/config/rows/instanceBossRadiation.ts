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
    /** Seconds until it is back. */
    reborn_cd?: number;
    /** Its HP, and what it takes from each team in a second. */
    hp_limit?: number;
    minus_hp?: number;
    /** What a second near it adds to a player's radiation. */
    radiation_add?: number;
    /** What the owner gains while so many others are there. */
    attribute?: readonly (readonly [players: number, attribute: number, value: number])[];
    /** Drops; the first one is shown. */
    award?: readonly number[];
    broadcast?: number;
  }
>;
