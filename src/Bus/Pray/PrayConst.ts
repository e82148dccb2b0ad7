export const PrayConst = {
  /** The window of the wishing well. */
  TAB_PRAY_NAME: 'pray',
  VIEW_ID: 391004,
} as const;

export const STORAGE_VIEW_ID = 391005;
