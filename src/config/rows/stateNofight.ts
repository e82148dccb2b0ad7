import type { Cell, Formula, Row } from './Row';

declare global {
  interface Tables {
    cfg_stateNofight: StateNofightRow;
  }
}

/** A state outside of fights. */
export type StateNofightRow = Row<
  'cfg_stateNofight',
  {
    id: number;
    function_type?: number;
    state_name: string;
    describe?: string;
    icon?: string;
    effect_id?: Cell;
    gain_type?: number;
    crit_able?: number;
    atk_type?: Cell;
    skill_id?: Cell;
    skill_field?: string;
    skill_value?: number;
    attribute_id?: number;
    attribute_type?: number;
    num?: Formula;
    time_keep?: number;
    overlay_type?: number;
    sort_id?: number;
    priority?: number;
    immunity_able?: number;
    remove_gain_type?: readonly number[];
    remove_id?: readonly number[];
    remove_sort_id?: readonly number[];
    duration?: number;
    interval?: number;
    first_able?: number;
    layers?: number;
    back_able?: number;
    death_able?: number;
    award_id?: Cell;
    transform_time?: Cell;
    trans_skill_1?: Cell;
    trans_skill_2?: Cell;
    trans_skill_3?: Cell;
    trans_skill_4?: Cell;
    trans_skill_5?: Cell;
    coordinate_type?: Cell;
    scene_id?: Cell;
    coordinate?: Cell;
    knock_down_time?: Cell;
    knock_time?: Cell;
    distance?: Cell;
    repel_distance?: Cell;
    charge_distance?: Cell;
    teleport_distance?: Cell;
  }
>;
