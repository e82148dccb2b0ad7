export const PrayConst = {
  /** Key of the wishing well's tabbed window. */
  TAB_PRAY_NAME: 'pray',
  VIEW_ID: 391004 as ViewId,
} as const;

export const STORAGE_VIEW_ID: ViewId = 391005;
