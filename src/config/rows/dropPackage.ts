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
    /** Weights of the entries, for packages that draw one of them. */
    rate?: readonly number[];
    /** 2 draws one entry; 3 lets the player choose one. */
    type?: number;
    content?: Cell;
    astrict?: Cell;
    item?: readonly Pair[];
    genome?: readonly GeneEntry[];
  }
>;
