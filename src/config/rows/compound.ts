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
    /** The item it produces. */
    item_id: number;
    item_name?: string;
    /** Each entry needs one piece, which may be any of the listed items. */
    equipments?: readonly (readonly number[])[];
    props?: readonly Pair[];
    cost?: Pair;
    /** Success chance in ten-thousandths. */
    probability?: number;
    show_prob?: number;
    /** Set if pieces worn by heroes count too. */
    choose_wear?: number;
    /** Maximum number of uses per player. */
    max?: number;
    /** Set to show the product's model. */
    show_appearance?: number;
    broadcast?: number;
  }
>;
