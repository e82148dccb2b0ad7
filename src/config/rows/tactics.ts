import type { Cell, Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_tactics: TacticsRow;
  }
}

/** A level of a tactic. */
export type TacticsRow = Row<
  'cfg_tactics',
  {
    id: number;
    name: string;
    type: number;
    icon: string;
    outlook?: Cell;
    lv: number;
    /** 1 if this level is a breakthrough. */
    break?: number;
    /** Cost of reaching this level. */
    stuff?: readonly Pair[];
    attribute_all?: readonly Pair[];
    /** The skill that all heroes learn. Only the first entry is used. */
    all_skill?: readonly number[];
    attribute_add?: Cell;
    /** The skill that the hero at each position learns. */
    skill_add?: readonly (readonly [position: number, skill: number])[];
    all_skill_lv?: number;
    skill_add_lv?: number;
  }
>;
