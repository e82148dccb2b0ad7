/*
 * Types a row of cfg_uav and adds it to the global Tables. Rarity, detail and model may be
 * missing.
 */
import type { Cell, Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_uav: UavRow;
  }
}

/** A drone. */
export type UavRow = Row<
  'cfg_uav',
  {
    id: number;
    rare?: number;
    name: string;
    skill: number;
    activate: readonly Pair[];
    /** [item, luck] */
    ores: readonly Pair[];
    detail?: string;
    icon: string;
    model?: Cell;
  }
>;
