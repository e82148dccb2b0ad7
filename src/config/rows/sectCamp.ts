import type { Cell, Row } from './Row';

declare global {
  interface Tables {
    cfg_sectCamp: SectCampRow;
  }
}

/** A level of the guild camp. */
export type SectCampRow = Row<
  'cfg_sectCamp',
  {
    id: number;
    sect_gold_cost?: number;
    sect_lvl_need?: number;
    feast_open_time?: Cell;
    time_interval?: number;
    exp_add?: number;
    pass_open_time?: Cell;
    grade_exp_add?: Cell;
    time?: number;
    pick_award?: Cell;
    help_award?: Cell;
    question_quantity?: number;
    question_award?: Cell;
  }
>;
