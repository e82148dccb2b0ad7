import type { Cell, Row } from './Row';

declare global {
  interface Tables {
    cfg_identifyTreasures: IdentifyTreasuresRow;
  }
}

/** What a box of the appraisal holds. */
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
