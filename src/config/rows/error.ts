import type { Row } from './Row';

declare global {
  interface Tables {
    cfg_error: ErrorRow;
  }
}

/** The text of a result code. "$1" is the first parameter of the reply. */
export type ErrorRow = Row<
  'cfg_error',
  {
    id: number;
    def_key?: string;
    errorMsg?: string;
    showType?: number;
  }
>;
