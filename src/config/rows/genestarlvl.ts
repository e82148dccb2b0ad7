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
    /** The look that it gives; 0 for none. */
    show: number;
  }
>;
