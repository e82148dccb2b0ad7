import type { Cell, Pair, Row } from './Row';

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
    /** [monster, count]. The first monster also stands for the pass on the layer's safe map. */
    boss_id: readonly Pair[];
    target_explain?: string;
    blood_num?: number;
    /** The boss's HP. */
    hp_limit?: number;
    /** HP that the boss takes from each team every second. */
    minus_hp?: number;
    monster_num: number;
    victory_conditions?: Cell;
    victory_parameter?: Cell;
    drop_out?: Cell;
  }
>;
