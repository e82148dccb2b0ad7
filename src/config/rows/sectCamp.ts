import type { Cell, Pair, Row } from './Row';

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
    feast_open_time: string;
    /** Seconds between two gains of experience at the feast. */
    time_interval: number;
    /** Bonus on experience, in ten-thousandths. */
    exp_add: number;
    pass_open_time: string;
    grade_exp_add?: Cell;
    /** Seconds that an energy share takes. */
    time: number;
    /** Reward for the meal. */
    pick_award: readonly Pair[];
    /** Reward for a cheer. */
    help_award: readonly Pair[];
    question_quantity: number;
    /** Reward for the roll. A high number gives it several times. */
    question_award: readonly Pair[];
  }
>;
