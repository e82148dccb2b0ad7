import type { Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_soulmachinestrengthen: SoulmachinestrengthenRow;
  }
}

/** A level of a soul machine. The next one has the next id. */
export type SoulmachinestrengthenRow = Row<
  'cfg_soulmachinestrengthen',
  {
    id: number;
    soulmachine_id: number;
    level: number;
    exp: number;
    attributes: readonly Pair[];
    /** [skill, level] */
    skill_lv?: readonly Pair[];
    broadcast?: number;
  }
>;
