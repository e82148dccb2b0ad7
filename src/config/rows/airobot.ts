/*
 * Adds the `cfg_airobot` row to the global `Tables`, so that code naming the table gets typed
 * fields. Apart from `id`, every field may be absent, and a reader has to handle that before using
 * it.
 */
import type { Cell, Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_airobot: AirobotRow;
  }
}

export type AirobotRow = Row<
  'cfg_airobot',
  {
    id: number;
    inherit?: number;
    inherit_attribute?: Pair;
    /**
     * `Cell` leaves the entries open: each may be a number, a string or another list, so narrow it
     * before calculating.
     */
    inherit_num?: readonly Cell[];
    inherit_lv?: readonly Cell[];
    inherit_rank?: readonly Cell[];
    hero?: readonly Cell[];
    lv?: readonly Cell[];
    hero_attribute1?: readonly Cell[];
    hero_attribute2?: readonly Cell[];
    hero_attribute3?: readonly Cell[];
    hero_attribute4?: readonly Cell[];
    hero_attribute5?: readonly Cell[];
    gene1?: readonly Cell[];
    gene2?: readonly Cell[];
    gene3?: readonly Cell[];
    gene4?: readonly Cell[];
    gene5?: readonly Cell[];
    uav?: readonly Cell[];
  }
>;
