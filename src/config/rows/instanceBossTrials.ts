import type { Cell, Row } from './Row';

declare global {
  interface Tables {
    cfg_instanceBossTrials: InstanceBossTrialsRow;
  }
}

/** A layer of the team trial. */
export type InstanceBossTrialsRow = Row<
  'cfg_instanceBossTrials',
  {
    id: number;
    pass_name: string;
    map_safety_id: number;
    pass_time: number;
    pass_state?: Cell;
    pass_id?: readonly Cell[];
    state_restrain?: Cell;
    layer_time?: number;
    layer_award?: Cell;
    help_award?: Cell;
    layer_condition?: Cell;
    jump_condition?: Cell;
    layer_describe?: string;
    trusteeship_open?: Cell;
    title?: string;
    icon?: string;
  }
>;
