/*
 * Types the states of fights, and is also the base of `StateNofightRow`, which makes these columns
 * optional and leaves out `add_skill_id` and `show_ac`. A column added or changed here therefore
 * changes that type as well. A `duration` of -1 means permanent, so it has to be tested before it
 * is used as a number of seconds.
 */
import type { Cell, Formula, Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_stateV2: StateV2Row;
  }
}

/** A state that a skill puts on a fighter. */
export type StateV2Row = Row<
  'cfg_stateV2',
  {
    id: number;
    /** 1 instant, 2 lasting. */
    function_type: number;
    state_name: string;
    describe?: string;
    icon?: string;
    effect_id?: readonly [node: string, effect: string];
    gain_type?: number;
    crit_able?: number;
    atk_type?: readonly number[];
    skill_id?: readonly number[];
    /** [skill, level] */
    add_skill_id?: readonly Pair[];
    skill_field?: string;
    skill_value?: number;
    attribute_id?: number;
    attribute_type?: number;
    num?: Formula;
    overlay_type?: number;
    sort_id?: number;
    priority?: number;
    immunity_able?: number;
    remove_gain_type?: readonly number[];
    remove_id?: readonly number[];
    remove_sort_id?: readonly number[];
    /** Duration in seconds, or -1 for permanent. */
    duration: number;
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
    /**
     * `StateNofightRow` omits this column by name. `Omit` accepts unknown names, so after a rename
     * here the column would appear there without a compile error.
     */
    show_ac?: string;
  }
>;
