export const LevelAwardConst = {
  /** The server closes this view when the campaign ends. */
  VIEW_ID: 400501 as ViewId,
} as const;
