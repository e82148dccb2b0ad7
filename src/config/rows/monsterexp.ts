import type { Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_monsterexp: MonsterexpRow;
  }
}

/** The attributes of monsters of a level. */
export type MonsterexpRow = Row<
  'cfg_monsterexp',
  {
    id: number;
    lv: number;
    attribute: readonly Pair[];
  }
>;
