/*
 * Types a row of cfg_texts, a numeric id with its text.
 */
import type { Row } from './Row';

declare global {
  interface Tables {
    cfg_texts: TextsRow;
  }
}

export type TextsRow = Row<
  'cfg_texts',
  {
    id: number;
    txt: string;
  }
>;
