import type { Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_itemequiprefine: ItemequiprefineRow;
  }
}

/** How a piece of equipment is refined. */
export type ItemequiprefineRow = Row<
  'cfg_itemequiprefine',
  {
    equip_id: number;
    name?: string;
    /** [attribute, lowest, highest] */
    refine: readonly (readonly number[])[];
    refine_limit: readonly Pair[];
    item: readonly Pair[];
    /** [value needed, skill] */
    activation?: readonly (readonly number[])[];
  }
>;
