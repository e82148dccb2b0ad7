/*
 * Types rows that refer to a `drop_id` instead of listing awards inline.
 */
import type { Row } from './Row';

declare global {
  interface Tables {
    cfg_sectBoxAward: SectBoxAwardRow;
  }
}

export type SectBoxAwardRow = Row<
  'cfg_sectBoxAward',
  {
    id: number;
    time?: number;
    integral?: number;
    drop_id?: number;
  }
>;
