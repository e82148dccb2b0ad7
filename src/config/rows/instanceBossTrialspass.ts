import type { Cell, Row } from './Row';

declare global {
  interface Tables {
    cfg_instanceBossTrialspass: InstanceBossTrialspassRow;
  }
}

/** A fight of the team trial. */
export type InstanceBossTrialspassRow = Row<
  'cfg_instanceBossTrialspass',
  {
    id: number;
    layer_id: number;
    instance_type?: number;
    map_boss_id: number;
    multi_user?: number;
    target_type?: number;
    boss_id?: readonly Cell[];
    target_explain?: string;
    blood_num?: number;
    hp_limit?: Cell;
    minus_hp?: Cell;
    monster_num?: Cell;
    victory_conditions?: Cell;
    victory_parameter?: Cell;
    drop_out?: Cell;
  }
>;
