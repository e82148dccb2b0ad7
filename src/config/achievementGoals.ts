/** Column `condition` of cfg_achievement: what the server counts. From `deeds` on it is the deed that is done so often. */
export const AchievementGoal = {
  heroLevel: 1001,
  heroes: 1002,
  power: 1003,
  militaryRank: 1004,
  loginDays: 1005,
  vip: 1006,
  /** The row names the stage to be won. */
  stage: 1008,
  deeds: 1100,
} as const;
