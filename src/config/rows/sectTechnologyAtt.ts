/*
 * Types one row per level of a technology: `techlogy_id` tells which technology, `lv` which level,
 * and both cost lists are optional.
 */
import type { Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_sectTechnologyAtt: SectTechnologyAttRow;
  }
}

/** A level of a guild technology. */
export type SectTechnologyAttRow = Row<
  'cfg_sectTechnologyAtt',
  {
    id: number;
    techlogy_id: number;
    lv: number;
    name: string;
    icon: string;
    attribute?: readonly Pair[];
    contribution_cost?: readonly Pair[];
    gold_cost?: readonly Pair[];
  }
>;
