/*
 * Registers `cfg_formual` in the global `Tables`; `formula` may be absent.
 */
import type { Row } from './Row';

declare global {
  interface Tables {
    cfg_formual: FormualRow;
  }
}

export type FormualRow = Row<
  'cfg_formual',
  {
    id: number;
    formula?: string;
  }
>;
