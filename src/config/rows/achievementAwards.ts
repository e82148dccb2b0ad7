import type { Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_achievementAwards: AchievementAwardsRow;
  }
}

/** A reward for reaching a total of achievement points. */
export type AchievementAwardsRow = Row<
  'cfg_achievementAwards',
  {
    id: number;
    point: number;
    awards: readonly Pair[];
  }
>;
