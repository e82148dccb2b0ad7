import type { Row } from './Row';

declare global {
  interface Tables {
    cfg_sectCampAward: SectCampAwardRow;
  }
}

/** Experience in the guild camp, by the level of the leading hero. */
export type SectCampAwardRow = Row<
  'cfg_sectCampAward',
  {
    id: number;
    /** Experience per interval at the feast. */
    feast_exp: number;
    /** Experience for an energy share. The column's name ends with a space. */
    'pass_exp ': number;
  }
>;
