/**
 * Column `condition` of cfg_achievement: what the server counts. Values from `deeds` up count how often a deed was
 * done.
 */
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
