/*
 * Registers the `cfg_energystoneConbination` rows in the global `Tables`, with tier bonuses in
 * numbered columns.
 */
import type { Cell, Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_energystoneConbination: EnergystoneConbinationRow;
  }
}

/** A set of energy stones. */
export type EnergystoneConbinationRow = Row<
  'cfg_energystoneConbination',
  {
    /**
     * The `conbination_property` of a `cfg_energystone` row holds this id.
     */
    id: number;
    type: number;
    rare: number;
    energystone_id: readonly number[];
    /** Stones needed for the first tier. */
    num_1?: number;
    attribute_1?: readonly Pair[];
    skill_id_1?: Cell;
    /**
     * Tiers 2 to 4 repeat the columns of the first; any may be absent.
     */
    num_2?: number;
    attribute_2?: readonly Pair[];
    skill_id_2?: Cell;
    num_3?: number;
    attribute_3?: readonly Pair[];
    skill_id_3?: Cell;
    num_4?: number;
    attribute_4?: readonly Pair[];
    skill_id_4?: Cell;
    name: string;
  }
>;
