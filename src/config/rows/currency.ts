import type { Row } from './Row';

declare global {
  interface Tables {
    cfg_currency: CurrencyRow;
  }
}

export type CurrencyRow = Row<
  'cfg_currency',
  {
    id: number;
    type?: number;
    src: string;
    explain?: string;
    /** Views in which it can be earned. */
    get_currency?: readonly number[];
  }
>;
