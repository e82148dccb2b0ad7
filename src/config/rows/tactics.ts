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
    /** 1: the next level needs a breakthrough. */
    break?: number;
    stuff?: readonly Pair[];
    attribute_all?: readonly Pair[];
    all_skill?: Cell;
    attribute_add?: Cell;
    skill_add?: Cell;
    all_skill_lv?: Cell;
    skill_add_lv?: Cell;
  }
>;
