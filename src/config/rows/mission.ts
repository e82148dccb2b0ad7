/*
 * Defines the row of cfg_mission, from the conditions for a task through its targets to its
 * awards. The same columns are listed in missions.ts, so a change to one has to be made in the
 * other.
 */
import type { Cell, Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_mission: MissionRow;
  }
}

/** A task. */
export type MissionRow = Row<
  'cfg_mission',
  {
    mis_id: number;
    mis_line: number;
    mis_name: string;
    mis_introduction?: string;
    mis_goal?: string;
    /** Dialogue lines, separated by ";". */
    mis_dialog?: string;
    ui_id?: number;
    mis_activation_type?: Cell;
    mis_activation_parameter?: Cell;
    next_mis?: readonly number[];
    repeat_able?: number;
    need_combat?: number;
    need_level?: readonly [heroes: number, level: number];
    need_mis?: readonly number[];
    need_gold?: Cell;
    /** 1 means it is accepted automatically. */
    receive_type?: number;
    /**
     * Three targets share this layout: a type number and its parameters. Both are optional
     * separately, so neither proves that the other is present.
     */
    target1_type?: number;
    /**
     * Nested lists: in [[5, 2], [7, 1]] the number 7 is at [1][0].
     */
    target1_type_parameter?: readonly (readonly number[])[];
    target2_type?: number;
    target2_type_parameter?: readonly (readonly number[])[];
    target3_type?: number;
    target3_type_parameter?: readonly (readonly number[])[];
    /** The first value is the count to reach. */
    progress_detection?: readonly number[];
    prompt?: number;
    guide_auto?: number;
    guide_type?: readonly number[];
    /** [[view, NPC]] */
    guide_parameter?: readonly (readonly number[])[];
    drop_snap?: Cell;
    auto_complete?: number;
    /** [gene, level, star, class] */
    award_gene?: readonly (readonly number[])[];
    award_item?: readonly Pair[];
    award_attribute?: readonly Pair[];
    award_gold?: readonly Pair[];
    award_exp?: number;
    drop_award?: Cell;
  }
>;
