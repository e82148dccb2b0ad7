import { refreshWelfareDots } from '#src/Bus/SignIn/welfare';
import { TopCoinType } from '#src/config/currency';
import { isFine } from '#src/framework/network/replies';
import { AchievementMsg, type Pt_achievement, type ResData, type Sc_10460002, type Sc_10460004 } from '#src/proto';
import { refuseBy } from '#src/ui/tips/refusals';
import { type AchievementGroup, groupsOf, isClaimable } from './achievementSteps';

type ValueAward = Tables['cfg_achievementAwards'];

/** Holds the server's progress on each achievement chain, and the state of the point rewards. */
export class AchievementModel {
  /** Id of the point reward that was claimed last. */
  awardId = 0;
  /** True when all point rewards are claimed. */
  _value_flag = false;
  /** True when the server has pushed progress since the list was last fetched. */
  private _flag = false;
  private achieved: Pt_achievement[] = [];

  /** `onReply` is called on any reply, including a refusal. */
  send_Get_Achieved(callback?: () => void, onReply?: () => void): Promise<true> {
    m.netMgr.request(AchievementMsg.list, { id: 1 }, ({ data }) => {
      this._flag = false;
      onReply?.();
      if (!judge(data)) return;
      this.achieved = data.achieve_list;
      this.awardId = data.achieve_cur_award_id;
      this._value_flag = data.achieve_next_award_id === data.achieve_cur_award_id;
      callback?.();
      refreshWelfareDots();
    });
    return Promise.resolve(true);
  }

  send_Get_Achieve_Award(achieve_id: number, callback: (reply: Sc_10460002) => void): void {
    m.netMgr.request(AchievementMsg.claimReward, { achieve_id }, ({ data }) => {
      this._flag = false;
      if (!judge(data)) return;
      const { next_achieve_item: next } = data;
      this.achieved = this.achieved.map((step) => {
        if (step.achieve_id !== data.achieve_id) return step;
        return next ?? { achieve_id: step.achieve_id, num: step.num, flag: true };
      });
      callback(data);
      refreshWelfareDots();
    });
  }

  send_Get_Achieve_Value_Award(callback: (reply: Sc_10460004) => void): void {
    m.netMgr.request(AchievementMsg.claimPointsReward, { id: 1 }, ({ data }) => {
      if (!judge(data)) return;
      this.awardId = data.achieve_cur_award_id;
      this._value_flag = !data.achieve_award_state;
      callback(data);
      refreshWelfareDots();
    });
  }

  listenAchievementChange(callback: () => void): void {
    m.netMgr.on(AchievementMsg.progressed, () => {
      this._flag = true;
      callback();
    });
  }

  get achievementItem(): AchievementGroup[] {
    return groupsOf(this.achieved);
  }

  /** The next point reward, or undefined when all are claimed. */
  get nextAward(): ValueAward | undefined {
    const row = (id: number): ValueAward | undefined => m.st.table.cfg_achievementAwards.row(id);
    const current = row(this.awardId);
    if (!current) return this.awardId === 0 ? row(1) : undefined;
    return row(this.awardId + 1) ?? (this._value_flag ? undefined : current);
  }

  get canClaimAward(): boolean {
    const points = m.YMain.getMoney(TopCoinType.achieve);
    const { nextAward } = this;
    return nextAward !== undefined && points > 0 && points >= nextAward.point;
  }

  displayRedDotGetAward(): boolean {
    if (this._flag || this.canClaimAward) return true;
    return this.achieved.some((step) => {
      const row = m.st.table.cfg_achievement.row(step.achieve_id);
      return row !== undefined && isClaimable(step, row);
    });
  }
}

/** Returns whether the request succeeded, and shows the error if it did not. */
function judge(data: { readonly res: ResData }): boolean {
  if (isFine(data)) return true;
  refuseBy(data.res);
  return false;
}
