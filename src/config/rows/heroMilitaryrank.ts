/*
 * Registers `cfg_heroMilitaryrank`, whose rows have no `id` but carry `military_rank` instead; the
 * `need_` columns are optional, so a rank may lack any of them.
 */
import type { Cell, Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_heroMilitaryrank: HeroMilitaryrankRow;
  }
}

export type HeroMilitaryrankRow = Row<
  'cfg_heroMilitaryrank',
  {
    military_rank: number;
    name: string;
    icon: string;
    need_lv?: Cell;
    need_combat?: number;
    need_item?: readonly Pair[];
    skill_id?: Cell;
    attribute?: readonly Pair[];
    need_mis?: readonly number[];
    syschar?: number;
  }
>;
