import type { Cell, Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_achievement: AchievementRow;
  }
}

/** A step of an achievement. */
export type AchievementRow = Row<
  'cfg_achievement',
  {
    id: number;
    des: string;
    type?: number;
    /** The achievement before this one, or an empty text. */
    pre_achieve?: number | string;
    condition?: number;
    condition_para?: Cell;
    award?: readonly Pair[];
    target?: number;
    show?: number;
    achievement_point?: number;
  }
>;
