import type { Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_inspire: InspireRow;
  }
}

export type InspireRow = Row<
  'cfg_inspire',
  {
    id: number;
    explain?: string;
    /** [step, gold] by purchase. */
    inspire2?: readonly Pair[];
    /** [step, diamonds] by purchase. */
    inspire1?: readonly Pair[];
    /** [attribute, hundredths of a percent] */
    property?: readonly Pair[];
    limit?: number;
    award?: readonly Pair[];
  }
>;
