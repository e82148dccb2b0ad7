import type { Row } from './Row';

declare global {
  interface Tables {
    cfg_armorSuitUnlock: ArmorSuitUnlockRow;
  }
}

/** What opens a slot of the booster armour. The id is the slot's number. */
export type ArmorSuitUnlockRow = Row<
  'cfg_armorSuitUnlock',
  {
    id: number;
    /** Main-line stage that must be won. */
    instance_unlock?: number;
    /** Level of the hero. */
    lv_unlock?: number;
  }
>;
