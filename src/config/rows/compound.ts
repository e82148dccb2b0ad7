import type { Cell, Row } from './Row';

declare global {
  interface Tables {
    cfg_compound: CompoundRow;
  }
}

/** A recipe. */
export type CompoundRow = Row<
  'cfg_compound',
  {
    id: number;
    item_id: number;
    item_name?: string;
    equipments?: readonly Cell[];
    props?: readonly Cell[];
    cost?: readonly Cell[];
    probability?: Cell;
    show_prob?: Cell;
    choose_wear?: number;
    max?: number;
    show_appearance?: Cell;
    broadcast?: number;
  }
>;
