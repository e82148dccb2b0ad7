import type { Cell, Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_itemequipsuitattribute: ItemequipsuitattributeRow;
  }
}

export type ItemequipsuitattributeRow = Row<
  'cfg_itemequipsuitattribute',
  {
    id: number;
    parts?: Cell;
    activate?: Cell;
    attribute1?: readonly Pair[];
    attribute2?: readonly Pair[];
    attribute3?: readonly Pair[];
    attribute4?: readonly Pair[];
    armor_hp_add?: number;
    armor_defense_add?: number;
    weapon_att_add?: number;
    ornament_att_add?: number;
    gene_att_add?: number;
  }
>;
