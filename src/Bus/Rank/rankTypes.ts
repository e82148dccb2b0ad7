/** Key of the leaderboards' tabbed window. */
export const rankViewType = 'rankView';
/** Row of `cfg_instance` for rating fights. */
export const PvpRatingCopyID = 19;

/** Boards whose scores need special handling. */
export enum BoardId {
  /** Counts the heroes at a level. */
  level = 101,
  /** Counts the stages of the lair climb. */
  climb = 103,
  achievement = 105,
}

/** Row of `cfg_uiview`. */
export const RATING_VIEW_ID: ViewId = 393103;
/** Label for a player who isn't on a board. */
export const NOT_RANKED = '未上榜';
