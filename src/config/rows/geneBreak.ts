/*
 * Registers `cfg_geneBreak` in the global `Tables`; each of the limits may be absent.
 */
import type { Row } from './Row';

declare global {
  interface Tables {
    cfg_geneBreak: GeneBreakRow;
  }
}

export type GeneBreakRow = Row<
  'cfg_geneBreak',
  {
    id: number;
    limit_level?: number;
    limit_equiped_level?: number;
    limit_same_num?: number;
  }
>;
