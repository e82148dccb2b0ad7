import type { Cell, Row } from './Row';

declare global {
  interface Tables {
    cfg_geneinjection: GeneinjectionRow;
  }
}

/** A look that mutation gives to a hero. */
export type GeneinjectionRow = Row<
  'cfg_geneinjection',
  {
    id: number;
    hero_id: number;
    name: string;
    wear_unlock?: Cell;
    special_ef?: Cell;
    unlock_ac?: Cell;
    unlock_ef?: Cell;
    camera?: Cell;
    background_ef?: Cell;
    prefab?: Cell;
  }
>;
