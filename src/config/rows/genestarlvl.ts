import type { Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_genestarlvl: GenestarlvlRow;
  }
}

/** A level of mutation. */
export type GenestarlvlRow = Row<
  'cfg_genestarlvl',
  {
    id: number;
    name: string;
    need: number;
    attribute?: readonly Pair[];
    /** The appearance it grants, 0 for none. */
    show: number;
  }
>;
