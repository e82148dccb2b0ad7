import type { Row } from './Row';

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
    /** The preceding achievement, or an empty string. */
    pre_achieve?: number | string;
    condition?: number;
    condition_para?: number;
    /** Row of cfg_drop. */
    award?: number;
    target?: number;
    show?: number;
    achievement_point?: number;
  }
>;
