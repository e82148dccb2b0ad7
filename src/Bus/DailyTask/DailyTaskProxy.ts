import { NetProxy } from '#src/framework/network/NetProxy';
import {
  DailyTaskMsg,
  type Sc_10080001,
  type Sc_10080002,
  type Sc_10080003,
  type Sc_10080004,
  type Sc_10080005,
} from '#src/proto';
import type { DailyTaskCache } from './DailyTaskCache';

/** Sends the daily task requests and stores the replies in the cache. */
export class DailyTaskProxy extends NetProxy<DailyTaskCache> {
  readonly reqInfo = (notify?: (reply: Sc_10080001) => void): void => {
    const note = ({ total_active, award_msg, task_msg }: Sc_10080001): void => {
      this._cache.updateTotalActive(total_active);
      this._cache.updateAwards(award_msg);
      this._cache.updateTasks(task_msg);
      m.dailyTask_m.onInfoRes();
    };
    this.req(DailyTaskMsg.list, undefined, note, notify);
  };

  /** Claims a finished task. */
  readonly reqAward = (daily_id: number, notify?: (reply: Sc_10080002) => void): void => {
    const note = ({ total_active, task_msg }: Sc_10080002): void => {
      this._cache.updateTotalActive(total_active);
      this._cache.updateTask(task_msg);
      m.dailyTask_m.onInfoRes();
    };
    this.req(DailyTaskMsg.claimAward, { daily_id }, note, notify);
  };

  /** Opens an activity chest. Ids start at 1. */
  readonly reqActiveAward = (award_id: number, notify?: (reply: Sc_10080003) => void): void => {
    const note = ({ award_msg }: Sc_10080003): void => {
      this._cache.updateAwards(award_msg);
      m.dailyTask_m.onInfoRes();
    };
    this.req(DailyTaskMsg.claimActivityAward, { award_id }, note, notify);
  };

  readonly reqRetrieveInfo = (notify?: (reply: Sc_10080004) => void): void => {
    const note = ({ total_points, ret_msg }: Sc_10080004): void => {
      this._cache.updateRetrievePoints(total_points);
      this._cache.updateRetrieveInfo(ret_msg);
      m.dailyTask_m.onRetrieveInfoRes();
    };
    this.req(DailyTaskMsg.missed, undefined, note, notify);
  };

  /** Buys back one missed run. */
  readonly reqRetrieve = (daily_id: number, notify?: (reply: Sc_10080005) => void): void => {
    this.req(DailyTaskMsg.makeUp, { daily_id }, () => this.reqRetrieveInfo(), notify);
  };
}
