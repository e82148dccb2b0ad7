import type { Cell, Row } from './Row';

declare global {
  interface Tables {
    cfg_sectCampAward: SectCampAwardRow;
  }
}

export type SectCampAwardRow = Row<
  'cfg_sectCampAward',
  {
    id: number;
    feast_exp?: Cell;
    'pass_exp '?: Cell;
  }
>;
