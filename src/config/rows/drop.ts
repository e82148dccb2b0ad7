import type { Cell, GeneEntry, Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_drop: DropRow;
  }
}

/** The contents of a gift or fight reward: its display lists, or otherwise its packages. */
export type DropRow = Row<
  'cfg_drop',
  {
    id: number;
    carrer?: number;
    max_num?: number;
    drop_rate?: Cell;
    package_id?: readonly number[];
    gold?: Cell;
    exp?: Cell;
    type?: number;
    show_item?: readonly Pair[];
    show_gene?: readonly GeneEntry[];
  }
>;
