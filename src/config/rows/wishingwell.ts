import type { Cell, Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_wishingwell: WishingwellRow;
  }
}

/** The wishing well of a campaign. Prices are a currency and its amount. */
export type WishingwellRow = Row<
  'cfg_wishingwell',
  {
    id: number;
    activity_type?: number;
    /** The rare prizes. */
    awards_show1?: readonly Pair[];
    awards_show2?: readonly Pair[];
    /** The chances of all prizes, the rare ones first. */
    drop?: readonly number[];
    /** Free wishes a day. */
    free_vow?: number;
    /** Price of one wish. */
    vow1?: Pair;
    /** Price of ten wishes. */
    vow2?: Pair;
    /** Luck that a wish adds. */
    vow_integral?: number;
    /** The luck required for each reward. */
    luck?: readonly number[];
    luck_award?: readonly Pair[];
    /** A rare prize is guaranteed after this many wishes without one. */
    guarantee?: number;
    trigger?: Cell;
  }
>;
