import type { Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_armorSuit: ArmorSuitRow;
  }
}

/** A level of an armour suit. The id is type + type_lv. */
export type ArmorSuitRow = Row<
  'cfg_armorSuit',
  {
    id: number;
    type: number;
    type_lv: number;
    name: string;
    icon: string;
    item_num: number;
    attribute?: readonly Pair[];
    /** [skill, level] */
    skill_id?: readonly Pair[];
    score?: number;
  }
>;
