import type { Pair, Row } from './Row';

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
    /** What it makes. */
    item_id: number;
    item_name?: string;
    /** One piece for each entry: any of the items there. */
    equipments?: readonly (readonly number[])[];
    props?: readonly Pair[];
    cost?: Pair;
    /** Of 10,000. */
    probability?: number;
    show_prob?: number;
    /** Pieces that heroes wear count, too. */
    choose_wear?: number;
    /** So often a player can use it. */
    max?: number;
    /** Shows the model of what it makes. */
    show_appearance?: number;
    broadcast?: number;
  }
>;
