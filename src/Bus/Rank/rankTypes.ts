/** The window of the boards. */
export const rankViewType = 'rankView';
/** Row of `cfg_instance` for rating fights. */
export const PvpRatingCopyID = 19;

/** Boards that count something of their own. */
export enum BoardId {
  /** Heroes at a level. */
  level = 101,
  /** Stages of the zombie town. */
  climb = 103,
  achievement = 105,
}

/** Buttons of the main screen. */
export enum RankButton {
  rating = 505,
  rush = 506,
}

/** Row of `cfg_uiview`. */
export const RATING_VIEW_ID = 393103;
/** Who isn't on a board. */
export const NOT_RANKED = '未上榜';
