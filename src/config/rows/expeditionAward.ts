/*
 * Registers `cfg_expeditionAward` in the global `Tables`; a row may hold only its id.
 */
import type { Row } from './Row';

declare global {
  interface Tables {
    cfg_expeditionAward: ExpeditionAwardRow;
  }
}

export type ExpeditionAwardRow = Row<
  'cfg_expeditionAward',
  {
    id: number;
    item_id?: number;
    drop_id?: number;
    weight?: number;
    max?: number;
  }
>;
