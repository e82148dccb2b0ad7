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
    /** Weights of the drop's things where one of them is drawn. */
    rate?: readonly number[];
    /** 2: one thing is drawn; 3: the player chooses one. */
    type?: number;
    content?: Cell;
    astrict?: Cell;
    item?: readonly Pair[];
    genome?: readonly GeneEntry[];
  }
>;
