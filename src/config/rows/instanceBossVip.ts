/*
 * Registers `cfg_instanceBossVip`, which types `lv`, `monster_id` and `expend` as `Cell`, unlike
 * the tuple and lists of `cfg_instanceBossPerson`.
 */
import type { Cell, Row } from './Row';

declare global {
  interface Tables {
    cfg_instanceBossVip: InstanceBossVipRow;
  }
}

export type InstanceBossVipRow = Row<
  'cfg_instanceBossVip',
  {
    id: number;
    classify?: number;
    name?: string;
    lv?: Cell;
    monster_id?: Cell;
    expend?: Cell;
    show_lv?: Cell;
  }
>;
