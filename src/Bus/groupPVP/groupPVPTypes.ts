/** The key of the tabbed window and of its main page. */
export const GROUP_PVP_WINDOW = 'GroupPVPView';
/** Row of `cfg_uiview`. */
export const GROUP_PVP_VIEW_ID: ViewId = 393001;

/** Rows of `cfg_language`. */
export const GroupPVPText = {
  seconds: 53812,
  helpTitle: 54100,
  help: 54101,
  next: 54102,
  claimed: 54103,
  claim: 54104,
  notReached: 54105,
  none: 54106,
  places: 54107,
  teamOf: 54108,
  victory: 54109,
  defeat: 54110,
  searching: 54111,
  matching: 54112,
  date: 54113,
  openTime: 54114,
  mainTab: 54115,
  pointsTab: 54116,
  localTab: 54117,
  crossTab: 54118,
  lastTab: 54119,
  greeting: 54120,
  endedOffline: 54121,
  won: 54122,
  lost: 54123,
  boutWon: 54124,
  boutDrawn: 54125,
} as const;
