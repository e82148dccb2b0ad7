import type { Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_energystoneStrengthen: EnergystoneStrengthenRow;
  }
}

/** A level of every energy stone. */
export type EnergystoneStrengthenRow = Row<
  'cfg_energystoneStrengthen',
  {
    lv: number;
    /** Cost of the next level. */
    cost?: readonly Pair[];
    attribute: readonly Pair[];
  }
>;
