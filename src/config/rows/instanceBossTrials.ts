import type { Cell, Pair, Row } from './Row';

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
    pass_id: readonly number[];
    state_restrain?: Cell;
    /** [grade number, its upper limit in seconds], the best grade first. */
    layer_time: readonly Pair[];
    /** Items for each grade. */
    layer_award?: readonly (readonly Pair[])[];
    /** Items for a member who has entered without a challenge. */
    help_award?: readonly Pair[];
    /** [grade number, seconds] within which a next layer follows. */
    layer_condition: Pair;
    jump_condition?: Cell;
    layer_describe?: string;
    /** The grade number that the best time must reach for auto-manage. */
    trusteeship_open: number;
    title?: string;
    icon?: string;
  }
>;
