import type { Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_melting: MeltingRow;
  }
}

/** A level of melting. */
export type MeltingRow = Row<
  'cfg_melting',
  {
    lvl: number;
    /** Experience to the next level; 0 at the top. */
    melting: number;
    attribute_melting?: readonly Pair[];
  }
>;
