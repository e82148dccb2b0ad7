import { NetProxy } from '#src/framework/network/NetProxy';
import type { Replies } from '#src/proto';
import type { DailyTaskCache } from './DailyTaskCache';

/** Asks the server about the daily tasks and notes its answers. */
export class DailyTaskProxy extends NetProxy<DailyTaskCache> {
  readonly reqInfo = (notify?: (reply: Replies[10080001]) => void): void => {
    const note = ({ total_active, award_msg, task_msg }: Replies[10080001]): void => {
      this._cache.updateTotalActive(total_active);
      this._cache.updateAwards(award_msg);
      this._cache.updateTasks(task_msg);
      m.dailyTask_m.onInfoRes();
    };
    this.req(10080001, undefined, note, notify);
  };

  /** Claims a finished task. */
  readonly reqAward = (daily_id: number, notify?: (reply: Replies[10080002]) => void): void => {
    const note = ({ total_active, task_msg }: Replies[10080002]): void => {
      this._cache.updateTotalActive(total_active);
      this._cache.updateTask(task_msg);
      m.dailyTask_m.onInfoRes();
    };
    this.req(10080002, { daily_id }, note, notify);
  };

  /** Opens a box; they count from 1. */
  readonly reqActiveAward = (award_id: number, notify?: (reply: Replies[10080003]) => void): void => {
    const note = ({ award_msg }: Replies[10080003]): void => {
      this._cache.updateAwards(award_msg);
      m.dailyTask_m.onInfoRes();
    };
    this.req(10080003, { award_id }, note, notify);
  };

  readonly reqRetrieveInfo = (notify?: (reply: Replies[10080004]) => void): void => {
    const note = ({ total_points, ret_msg }: Replies[10080004]): void => {
      this._cache.updateRetrievePoints(total_points);
      this._cache.updateRetrieveInfo(ret_msg);
      m.dailyTask_m.onRetrieveInfoRes();
    };
    this.req(10080004, undefined, note, notify);
  };

  /** Buys one missed run back. */
  readonly reqRetrieve = (daily_id: number, notify?: (reply: Replies[10080005]) => void): void => {
    this.req(10080005, { daily_id }, () => this.reqRetrieveInfo(), notify);
  };
}
