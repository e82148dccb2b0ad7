import type { Row } from './Row';

declare global {
  interface Tables {
    cfg_talent: TalentRow;
  }
}

/** A node of a talent tree. */
export type TalentRow = Row<
  'cfg_talent',
  {
    talent_id: number;
    /** Its class; 0 for all. */
    career_id?: number;
    talent_type: number;
    quality?: number;
    talent_name: string;
    talent_detail?: string;
    /** "row,column" */
    talent_pos: string;
    pre_pos?: number;
    icon: string;
    frame?: number;
    inlaid?: number;
    strike_talents?: readonly number[];
    bg_path?: string;
  }
>;
