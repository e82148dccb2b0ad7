import type { Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_monsterexp: MonsterexpRow;
  }
}

/** What monsters of a level have. */
export type MonsterexpRow = Row<
  'cfg_monsterexp',
  {
    id: number;
    lv: number;
    attribute: readonly Pair[];
  }
>;
