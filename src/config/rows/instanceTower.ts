import type { Row } from './Row';

declare global {
  interface Tables {
    cfg_instanceTower: InstanceTowerRow;
  }
}

/** A level of the climb. */
export type InstanceTowerRow = Row<
  'cfg_instanceTower',
  {
    id: number;
    instance_type?: number;
    instance_tier: number;
    instance_lv: number;
    /** 2 marks the last level of a tier, which has a reward. */
    lv_type?: number;
    close_lv?: readonly [heroes: number, level: number];
    open_lv?: readonly [heroes: number, level: number];
    /** The level where the next climb starts once this one is passed. */
    jump_lv?: number;
    map_afk: number;
    challenge_time: number;
    afk_monster: readonly (readonly number[])[];
  }
>;
