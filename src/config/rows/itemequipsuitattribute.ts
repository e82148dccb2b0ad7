import type { Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_itemequipsuitattribute: ItemequipsuitattributeRow;
  }
}

/** The bonuses of a suit. */
export type ItemequipsuitattributeRow = Row<
  'cfg_itemequipsuitattribute',
  {
    id: number;
    /** The steps that make up the suit, one per slot. */
    parts: readonly number[];
    /** Number of parts needed to unlock each attribute group. */
    activate: readonly number[];
    attribute1?: readonly Pair[];
    attribute2?: readonly Pair[];
    attribute3?: readonly Pair[];
    attribute4?: readonly Pair[];
    // Bonus by number of parts, in ten-thousandths.
    armor_hp_add?: readonly Pair[];
    armor_defense_add?: readonly Pair[];
    weapon_att_add?: readonly Pair[];
    ornament_att_add?: readonly Pair[];
    gene_att_add?: readonly Pair[];
  }
>;
