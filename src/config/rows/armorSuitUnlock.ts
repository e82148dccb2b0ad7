import type { Cell, Row } from './Row';

declare global {
  interface Tables {
    cfg_armorSuitUnlock: ArmorSuitUnlockRow;
  }
}

export type ArmorSuitUnlockRow = Row<
  'cfg_armorSuitUnlock',
  {
    id: number;
    instance_unlock?: number;
    lv_unlock?: Cell;
  }
>;
