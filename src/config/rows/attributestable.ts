/*
 * Adds the `cfg_attributestable` row to the global `Tables`. It has a required `lvl` and no `id`.
 */
import type { Row } from './Row';

declare global {
  interface Tables {
    cfg_attributestable: AttributestableRow;
  }
}

export type AttributestableRow = Row<
  'cfg_attributestable',
  {
    lvl: number;
    att_stable?: number;
    def_stable?: number;
    hp_stable?: number;
    hit_stable?: number;
    avd_stable?: number;
  }
>;
