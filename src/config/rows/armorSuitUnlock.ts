import type { Row } from './Row';

declare global {
  interface Tables {
    cfg_armorSuitUnlock: ArmorSuitUnlockRow;
  }
}

/** The unlock conditions of a booster armour slot. The id is the slot number. */
export type ArmorSuitUnlockRow = Row<
  'cfg_armorSuitUnlock',
  {
    id: number;
    /** Main-line stage that must be won. */
    instance_unlock?: number;
    /** Required hero level. */
    lv_unlock?: number;
  }
>;
