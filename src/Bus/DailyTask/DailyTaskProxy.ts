/*
 * Sends each daily task request, writes the answer to the cache and then tells the module to
 * redraw. The cache is always filled first, because the redraw reads from it and not from the
 * reply. A request without a reply leaves both the cache and the views as they were.
 */
import { NetProxy } from '#src/framework/network/NetProxy';
import { askFor } from '#src/framework/network/replies';
import { DailyTaskMsg } from '#src/proto';
import type { DailyTaskCache } from './DailyTaskCache';

/** Sends the daily task requests and stores the replies in the cache. */
export class DailyTaskProxy extends NetProxy<DailyTaskCache> {
  readonly reqInfo = async (): Promise<void> => {
    const info = await askFor(DailyTaskMsg.list, { id: 0 });
    if (!info) return;
    this._cache.updateTotalActive(info.total_active);
    this._cache.updateAwards(info.award_msg);
    this._cache.updateTasks(info.task_msg);
    m.dailyTask_m.onInfoRes();
  };

  /** Claims a finished task. */
  readonly reqAward = async (daily_id: number): Promise<boolean> => {
    const reply = await askFor(DailyTaskMsg.claimAward, { daily_id });
    if (!reply) return false;
    this._cache.updateTotalActive(reply.total_active);
    // The reply carries just the claimed task, so it replaces one entry and the rest of the list
    // stays.
    this._cache.updateTask(reply.task_msg);
    m.dailyTask_m.onInfoRes();
    return true;
  };

  /** Opens an activity chest. Ids start at 1. */
  readonly reqActiveAward = async (award_id: number): Promise<void> => {
    const reply = await askFor(DailyTaskMsg.claimActivityAward, { award_id });
    if (!reply) return;
    // Replaces the whole list of claimed chests; the activity points are not touched.
    this._cache.updateAwards(reply.award_msg);
    m.dailyTask_m.onInfoRes();
  };

  readonly reqRetrieveInfo = async (): Promise<void> => {
    const missed = await askFor(DailyTaskMsg.missed, { id: 0 });
    if (!missed) return;
    this._cache.updateRetrievePoints(missed.total_points);
    this._cache.updateRetrieveInfo(missed.ret_msg);
    m.dailyTask_m.onRetrieveInfoRes();
  };

  /** Buys back one missed run. */
  readonly reqRetrieve = async (daily_id: number): Promise<void> => {
    // Fetches the whole list again instead of editing it, which brings the points and the
    // remaining tasks up to date together. The promise resolves after that second request.
    if (await askFor(DailyTaskMsg.makeUp, { daily_id })) await this.reqRetrieveInfo();
  };
}
