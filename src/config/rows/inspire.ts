import type { Cell, Pair, Row } from './Row';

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
    inspire2?: readonly Cell[];
    /** [currency, price] by purchase. */
    inspire1?: readonly Pair[];
    property?: readonly Pair[];
    limit?: number;
    award?: readonly Pair[];
  }
>;
