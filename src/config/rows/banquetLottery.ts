/*
 * Types the rows of `cfg_banquetLottery`, where `attend_people` and `award` need narrowing but
 * `get_award_people` is a number.
 */
import type { Cell, Row } from './Row';

declare global {
  interface Tables {
    cfg_banquetLottery: BanquetLotteryRow;
  }
}

export type BanquetLotteryRow = Row<
  'cfg_banquetLottery',
  {
    id: number;
    attend_people?: Cell;
    get_award_people?: number;
    award?: Cell;
  }
>;
