/*
 * Types a row of cfg_talentGrade and adds it to the global Tables, from which TableSet derives the
 * typed table.
 */
import type { Cell, Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_talentGrade: TalentGradeRow;
  }
}

/** A level of a talent. The id is 100 × talent + level. */
export type TalentGradeRow = Row<
  'cfg_talentGrade',
  {
    /**
     * Level 3 of talent 12 has id 1203; a level of 100 would run into the next talent's ids.
     */
    id: number;
    talent_id: number;
    level: number;
    front_talent?: readonly [talent: number, level: number];
    total_points?: number;
    cost?: number;
    talent_types?: Cell;
    attributes?: readonly Pair[];
    skill_id?: readonly number[];
    skill_cd?: Cell;
    trigger_types?: readonly Cell[];
    trigger_param?: readonly Cell[];
    trigger_percentage?: Cell;
    trigger_detail?: readonly Cell[];
  }
>;
