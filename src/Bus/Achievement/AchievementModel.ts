import { refreshWelfareDots } from '#src/Bus/SignIn/welfare';
import { TopCoinType } from '#src/config/currency';
import { onPush } from '#src/framework/network/onPush';
import { ask, isFine } from '#src/framework/network/replies';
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

  // ── Requests, which resolve with nothing after a refusal ──

  async send_Get_Achieved(): Promise<boolean> {
    const reply = await ask(AchievementMsg.list, { id: 1 });
    this._flag = false;
    if (!judge(reply)) return false;
    this.achieved = reply.achieve_list;
    this.awardId = reply.achieve_cur_award_id;
    this._value_flag = reply.achieve_next_award_id === reply.achieve_cur_award_id;
    refreshWelfareDots();
    return true;
  }

  async send_Get_Achieve_Award(achieve_id: number): Promise<Sc_10460002 | undefined> {
    const reply = await ask(AchievementMsg.claimReward, { achieve_id });
    this._flag = false;
    if (!judge(reply)) return undefined;
    const { next_achieve_item: next } = reply;
    this.achieved = this.achieved.map((step) => {
      if (step.achieve_id !== reply.achieve_id) return step;
      return next ?? { achieve_id: step.achieve_id, num: step.num, flag: true };
    });
    refreshWelfareDots();
    return reply;
  }

  async send_Get_Achieve_Value_Award(): Promise<Sc_10460004 | undefined> {
    const reply = await ask(AchievementMsg.claimPointsReward, { id: 1 });
    if (!judge(reply)) return undefined;
    this.awardId = reply.achieve_cur_award_id;
    this._value_flag = !reply.achieve_award_state;
    refreshWelfareDots();
    return reply;
  }

  listenAchievementChange(callback: () => void): void {
    onPush(AchievementMsg.progressed, () => {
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
