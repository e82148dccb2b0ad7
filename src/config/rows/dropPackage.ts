import type { Cell, GeneEntry, Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_dropPackage: DropPackageRow;
  }
}

export type DropPackageRow = Row<
  'cfg_dropPackage',
  {
    id: number;
    carrer?: number;
    carrer_num?: number;
    max_num?: number;
    rate?: Cell;
    /** 3: the player chooses one item. */
    type?: number;
    content?: Cell;
    astrict?: Cell;
    item?: readonly Pair[];
    genome?: readonly GeneEntry[];
  }
>;
