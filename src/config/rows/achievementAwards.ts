import type { Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_achievementAwards: AchievementAwardsRow;
  }
}

/** An award for a sum of achievement points. */
export type AchievementAwardsRow = Row<
  'cfg_achievementAwards',
  {
    id: number;
    point: number;
    awards: readonly Pair[];
  }
>;
