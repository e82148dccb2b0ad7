/*
 * Holds the wishing well's state and keeps it in step with the server. A full reply replaces the
 * fields through take, and two pushes update the world log and the luck rewards in between. The
 * requests for drawing, claiming and emptying the storage don't write these fields; they redraw
 * views or refresh the red dots through the module. Call listen once, since each call registers
 * the push handlers.
 */
import { sortBy } from 'es-toolkit';
import { LanguageId } from '#src/config/LanguageId';
import { onPush } from '#src/framework/network/onPush';
import { askFor, isFine } from '#src/framework/network/replies';
import { requestInTime } from '#src/framework/network/requestInTime';
import { type Id, PrayMsg, type Pt_lucky_reward, type Pt_person_log, type Sc_10490001 } from '#src/proto';
import { catchSecondTap } from '#src/ui/layers/strayTaps';
import { showRefusal } from '#src/ui/tips/refusals';
import type { ViewClass } from '#src/ui/view/UIBaseComp';
import { PrayLuckyPopView } from './PrayLuckyPopView';
import { PrayStorageUIView } from './PrayStorageUIView';
import { PrayUIView } from './PrayUIView';

/** Others wish all the time while the game stays open. */
const LONGEST_LOG = 100;

/**
 * Views that aren't on screen are skipped.
 */
const redraw = (...views: readonly ViewClass[]): void => {
  for (const view of views) m.uiMgr.shownUI(view)?.onUpdateUI();
};

/** The wishing well's server state and requests. A refused request changes nothing. */
export class PrayModel {
  luck = 0;
  /** Number of wishes made. */
  times = 0;
  /**
   * Free wishes left; one or more can light the tab's red dot.
   */
  free = 0;
  /** End time of the campaign, in seconds. */
  endTime = 0;
  /** The player's own draws, newest last. */
  ownRecords: readonly Pt_person_log[] = [];
  worldRecords: readonly Pt_person_log[] = [];
  private sortedRewards: readonly Pt_lucky_reward[] = [];

  /** Luck rewards, sorted by ascending luck. */
  get rewards(): readonly Pt_lucky_reward[] {
    return this.sortedRewards;
  }
  set rewards(rewards: readonly Pt_lucky_reward[]) {
    // PrayLuckyPopView matches these to config rewards by position, so the order matters beyond
    // display.
    this.sortedRewards = sortBy(rewards, ['lucky']);
  }

  listen(): void {
    onPush(PrayMsg.othersDrew, ({ server_log_list }) => {
      // Keeps the newest entries: 98 held and 5 new make 103, so the oldest 3 go.
      this.worldRecords = [...this.worldRecords, ...server_log_list].slice(-LONGEST_LOG);
      redraw(PrayUIView);
    });
    onPush(PrayMsg.luckRewardsChanged, ({ lucky_reward }) => {
      this.rewards = lucky_reward;
      redraw(PrayLuckyPopView, PrayUIView);
    });
  }

  async sendPrayData(): Promise<boolean> {
    // Also stores the state when the reply is fine. A refusal is logged without a tip.
    const judge = (reply: Sc_10490001): boolean => {
      const isOpen = isFine(reply);
      const { result } = reply.res;
      if (isOpen) this.take(reply);
      else ELog.w(`code:${result},msg:${m.st.errorCodeTips(result)}`);
      return isOpen;
    };
    // No verdict from the request counts as a failure.
    return (await requestInTime(PrayMsg.info, { id: 1 }, judge, m.st.getLanguage(LanguageId.COM_OVER_TIME))) ?? false;
  }

  private take(reply: Sc_10490001): void {
    this.free = reply.free_draw_times;
    this.luck = reply.lucky_value;
    this.times = reply.draw_times;
    this.worldRecords = reply.server_log;
    this.ownRecords = reply.log;
    this.endTime = reply.end_time;
    this.rewards = reply.lucky_reward;
    // The state is stored even while the page is hidden. PrayModule then refreshes the dot itself
    // when a new day begins.
    if (!m.uiMgr.isShowing(PrayUIView)) return;
    redraw(PrayUIView);
    m.pray_m.updateRedDot();
  }

  /** Resolves with whether anything was drawn. */
  async sendPrayAction(times: number): Promise<boolean> {
    const { _PrayStorageUpperLimit: capacity, getAllPrayStorageGoodsId } = m.bag_m;
    // Each wish needs a free place. With 100 places and 95 taken, ten wishes are refused and five
    // still fit.
    if (capacity < getAllPrayStorageGoodsId().length + times) {
      showRefusal(m.st.getLanguage(LanguageId.PRAY_FULL_STORAGE));
      return false;
    }
    if (!(await askFor(PrayMsg.pray, { times }))) return false;
    // The first use may have been free, and the next one costs.
    catchSecondTap();
    m.pray_m.updateRedDot();
    return true;
  }

  async sendPrayReward(luck: number): Promise<void> {
    // The reward's status stays as it was here; the push with the changed list updates it and
    // redraws the pop-up.
    if (await askFor(PrayMsg.claimLuckReward, { luck })) redraw(PrayUIView);
  }

  async sendPrayStorageOne(id: Id): Promise<void> {
    if (!(await askFor(PrayMsg.takeItem, { id }))) return;
    redraw(PrayUIView, PrayStorageUIView);
    m.pray_m.updateRedDot();
  }

  async sendPrayStorageAll(): Promise<boolean> {
    const reply = await askFor(PrayMsg.takeAll, { id: 1 });
    if (!reply) return false;
    // A nonzero full_code means that some items didn't fit, so the local storage must not be
    // cleared. The result is still true, because the request itself succeeded.
    if (reply.full_code) showRefusal(`${m.st.errorCodeTips(reply.full_code)}，放不下的物品还在仓库里`);
    else m.bag_m.clearAllPrayStorageItem();
    redraw(PrayStorageUIView, PrayUIView);
    m.pray_m.updateRedDot();
    return true;
  }
}
