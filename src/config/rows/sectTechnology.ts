import type { Row } from './Row';

declare global {
  interface Tables {
    cfg_sectTechnology: SectTechnologyRow;
  }
}

/** A level of the guild's research centre. */
export type SectTechnologyRow = Row<
  'cfg_sectTechnology',
  {
    id: number;
    /** Technologies that this level of the centre opens. */
    techlogy_id: readonly number[];
    need_sect_lv?: number;
    sect_money_cost?: number;
    techlogy_name?: string;
  }
>;
