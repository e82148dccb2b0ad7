import type { Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_assist_fight_unlock: AssistFightUnlockRow;
  }
}

/** A slot for a hero who assists in fights. */
export type AssistFightUnlockRow = Row<
  'cfg_assist_fight_unlock',
  {
    id: number;
    /** [count, level]: this many heroes must be above the level. */
    lv: Pair;
    item_cost?: readonly Pair[];
    money_cost?: readonly Pair[];
  }
>;
