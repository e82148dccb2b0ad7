import { partition, sortBy } from 'es-toolkit';
import { isTargetMet } from '#src/config/raceTargets';
import { ServerTime } from '#src/framework/time/ServerTime';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import type { Pt_ranking_activity_info } from '#src/proto';
import { hasBegun, hasEnded, isRunning } from './RushActivities';
import { BoardId } from './rankTypes';
import { scoreText } from './TotalRankView';

type Activity = Pt_ranking_activity_info;
const DAY_SECONDS = 86_400;

export enum AwardState {
  claimed,
  claimable,
  /** The rank qualifies, but the race is still running. */
  leading,
  /** The target was met, but the race ended before its reward was claimed. */
  lapsed,
  missed,
}

export interface AwardEntry {
  readonly row: Tables['cfg_rankingActivityAwards'];
  readonly state: AwardState;
}

export function stateOfAward(activity: Activity, row: Tables['cfg_rankingActivityAwards']): AwardState {
  const { rank_id, flag, finish_list, score } = activity;
  if (!hasBegun(activity)) return AwardState.missed;
  if (!row.ranking_area) {
    if (!isTargetMet(row, score)) return AwardState.missed;
    if (finish_list.includes(row.id)) return AwardState.claimed;
    return hasEnded(activity) ? AwardState.lapsed : AwardState.claimable;
  }
  const [first, last] = row.ranking_area;
  if (rank_id < first || last < rank_id) return AwardState.missed;
  if (!hasEnded(activity)) return AwardState.leading;
  return flag ? AwardState.claimed : AwardState.claimable;
}

const order = {
  [AwardState.claimable]: 0,
  [AwardState.leading]: 1,
  [AwardState.lapsed]: 1,
  [AwardState.missed]: 1,
  [AwardState.claimed]: 2,
};

/** Returns the board's rewards: claimable ones first, claimed ones last. */
export const awardEntries = (activity: Activity): AwardEntry[] =>
  sortBy(
    m.rank_m.getRushMap(activity.current_id).map((row) => ({ row, state: stateOfAward(activity, row) })),
    [({ state }) => order[state]],
  );

/** Returns the text of a reward's requirement. */
export function awardCaption({
  ranking_id,
  ranking_area,
  reach_Parameters = [],
}: Tables['cfg_rankingActivityAwards']): string {
  if (ranking_area) return ranking_area[0] === 1 ? '1' : ranking_area.join('-');
  const [target = 0, level = 0] = reach_Parameters;
  const { detail = '' } = m.rank_m.getRankItem(ranking_id) ?? {};
  const words = ranking_id === BoardId.level ? `${target}个${level}级角色` : scoreText(ranking_id, target);
  return `${detail}\n${words}`;
}

/** Sorts races with claimable rewards first, and within each group by running, upcoming, ended. */
export function sortActivities(all: readonly Activity[], claimable: readonly Activity[]): Activity[] {
  const phase = (activity: Activity): number => (isRunning(activity) ? 0 : hasBegun(activity) ? 2 : 1);
  return partition([...all], (activity) => claimable.includes(activity)).flatMap((group) => sortBy(group, [phase]));
}

/** Returns the label over the tab of a race that is not running. */
export function phaseText(activity: Activity): string | undefined {
  const until = activity.begin_time - ServerTime.serverTimeSec;
  if (until >= 0) return `${Math.ceil(until / DAY_SECONDS)}天后开启`;
  return hasEnded(activity) ? '活动 结束' : undefined;
}

export function timeText(activity: Activity): string {
  if (!hasBegun(activity)) return '活动未开启';
  const left = activity.end_time - ServerTime.serverTimeSec;
  return left > 0 ? `剩余时间：${FormatUtil.showHMS2(left)}` : '活动已结束';
}
