/*
 * Works out from the server time which phase a race is in, and from that whether a reward can be
 * claimed.
 */
import { isTargetMet } from '#src/config/raceTargets';
import { ServerTime } from '#src/framework/time/ServerTime';
import type { Pt_ranking_activity_info } from '#src/proto';

type Activity = Pt_ranking_activity_info;

export const hasBegun = ({ begin_time }: Activity): boolean => begin_time <= ServerTime.serverTimeSec;
/**
 * The end second itself already counts as ended.
 */
export const hasEnded = ({ end_time }: Activity): boolean => end_time <= ServerTime.serverTimeSec;
export const isRunning = (activity: Activity): boolean => hasBegun(activity) && !hasEnded(activity);

/** Returns whether the row's reward can be claimed now. */
export function isClaimable(activity: Activity, row: Tables['cfg_rankingActivityAwards']): boolean {
  const { flag, rank_id, finish_list, score } = activity;
  // Rows without a rank range are targets, claimable once each and only during the race.
  if (!row.ranking_area) return isRunning(activity) && !finish_list.includes(row.id) && isTargetMet(row, score);
  const [first, last] = row.ranking_area;
  // Rank rewards wait for the end, and `flag` blocks a second claim. Rank 7 fits [4, 10].
  return !flag && hasEnded(activity) && first <= rank_id && rank_id <= last;
}
