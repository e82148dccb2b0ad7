import type { Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_bloodstrengthen: BloodstrengthenRow;
  }
}

/** A step of a bloodline. */
export type BloodstrengthenRow = Row<
  'cfg_bloodstrengthen',
  {
    id: number;
    blood_id: number;
    rare: number;
    /** 0 means not activated yet. */
    rank: number;
    lv?: number;
    broadcast?: number;
    /** [skill, level] */
    skill_lv?: Pair;
    attributes?: readonly Pair[];
    /** Cost of upgrading to the next row. */
    cost?: readonly Pair[];
  }
>;
