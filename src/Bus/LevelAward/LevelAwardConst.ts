export const LevelAwardConst = {
  /** Closed by the server when the campaign ends. */
  VIEW_ID: 400501,
} as const;
