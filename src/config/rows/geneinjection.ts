import type { Cell, Row } from './Row';

declare global {
  interface Tables {
    cfg_geneinjection: GeneinjectionRow;
  }
}

/** An effect at a point of the model: a bone (1) or a help node (0). */
export type BoundEffect = readonly [pointKind: number, node: string, effect: string];

/** A look that mutation gives to a hero. */
export type GeneinjectionRow = Row<
  'cfg_geneinjection',
  {
    id: number;
    hero_id: number;
    name: string;
    wear_unlock?: Cell;
    special_ef?: readonly BoundEffect[];
    unlock_ac?: Cell;
    unlock_ef?: BoundEffect;
    camera?: Cell;
    background_ef?: string;
    prefab?: Cell;
  }
>;
