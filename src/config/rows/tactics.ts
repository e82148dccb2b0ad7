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
    /** 1: this level is a breakthrough. */
    break?: number;
    /** What reaching this level costs. */
    stuff?: readonly Pair[];
    attribute_all?: readonly Pair[];
    /** What all heroes have learned; only the first one counts. */
    all_skill?: readonly number[];
    attribute_add?: Cell;
    /** What the hero at a position has learned. */
    skill_add?: readonly (readonly [position: number, skill: number])[];
    all_skill_lv?: number;
    skill_add_lv?: number;
  }
>;
