import type { Cell, Row } from './Row';

declare global {
  interface Tables {
    cfg_identifyTreasures: IdentifyTreasuresRow;
  }
}

/** The contents of an appraisal box. */
export type IdentifyTreasuresRow = Row<
  'cfg_identifyTreasures',
  {
    id: number;
    award?: Cell;
    /** Its weight when boxes are dealt. */
    appear?: number;
    drop_id?: number;
    /** "yellow" or "white". */
    effect?: string;
    shake?: Cell;
  }
>;
