import { timer } from '#engine';
import { bossCopyType } from '#src/Bus/BossCommon/bossCommonTypes';
import { askToOpen } from '#src/Bus/Common/askToOpen';
import { isHeldByCopy } from '#src/Bus/Common/isHeldByCopy';
import { onceOpened } from '#src/Bus/FuncOpen/whenOpen';
import type { InspireRecord, TimesRecord } from '#src/Bus/Vip/vipTypes';
import { MainButton } from '#src/config/buttonIds';
import { purchaseLimit } from '#src/config/challengePurchases';
import { Injectable, moduleInjector } from '#src/framework/app/inject';
import { Module } from '#src/framework/app/Module';
import { keepFresh } from '#src/framework/network/keepFresh';
import { onPush } from '#src/framework/network/onPush';
import { ask, isFine } from '#src/framework/network/replies';
import { NeutralBossMsg, type Sc_10180001, type Sc_10180010 } from '#src/proto';
import { addPage } from '#src/ui/tab/addPage';
import { D2TweenEffectUtil } from '#src/ui/tips/D2TweenEffectUtil';
import { Toast } from '#src/ui/tips/Toast';
import { isReached } from './levelGroups';
import { NeutralCopyControl } from './NeutralCopyControl';
import { NeutralCopySelectView } from './NeutralCopySelectView';
import { NeutralFight } from './NeutralFight';
import { NEUTRAL_VIEW, NeutralCopyConst } from './neutralConst';

declare global {
  interface Modules {
    neutral_m: NeutralModule;
  }
}

const PAGE = NeutralCopySelectView._name;
const TICKET = 20064;
const { NEUTAL_COPY_ID } = NeutralCopyConst;

/** "战力训练": bosses that all players fight together. Drops depend on the rank in the damage list. */
@Injectable(moduleInjector)
export class NeutralModule extends Module {
  static override readonly _name = 'neutral_m';

  readonly control = new NeutralCopyControl();
  /** The copy to select when the page opens next, or 0. */
  copyId = 0;
  /** Indexes of the page's level groups: the highest one reached and, below, the selected one. */
  topIndex = 0;
  curSelectIndex = 0;
  /** The player's rank in the damage list, counted from 1, or 0 while unknown. */
  myRank = 0;
  /** Inspires bought, by copy. */
  readonly inspireMap = new Map<number, number>();
  /** The VIP switches. */
  autoInspire: InspireRecord | undefined;
  timesChanges: TimesRecord | undefined;
  /** Purchases left today. */
  buy_num = 0;
  /** False once the player has seen that no challenge is left. */
  isFirst = true;
  private isShowReddot = false;
  private readonly fight = new NeutralFight(this.control);

  override afterStart(): void {
    m.uiMgr.registUI(NeutralCopySelectView);
    m.YMain.closeAtReconnect(this.fight);
    onceOpened(NEUTRAL_VIEW, this.onFuncOpen, this);
  }

  // ── The page ──

  readonly showSelectView = (): Promise<void> => m.common_tab.showETabViewByType(bossCopyType, PAGE);
  readonly hideNeutarlSelectUIView = (): void => m.uiMgr.hideUI(PAGE);
  readonly checkReachContion = (copyId: number): boolean => isReached(m.st.getNeutralCopyItem(copyId));

  async showCopySelectViewBycopyId(copyId: number): Promise<void> {
    this.copyId = copyId;
    await (m.uiMgr.isShowing(PAGE) ? this.showPage() : this.showSelectView());
  }

  private onFuncOpen(): void {
    addPage(NeutralCopySelectView, {
      title: '战力训练',
      icon: 'uiRes/common-tabs-icon/icon_sys_zhongliboss.png',
      window: bossCopyType,
      dot: this.showRedDot,
      onSelect: () => this.showPage(),
    });
    keepFresh(this.checkHasChallengeNum, this);
    // A ticket that is used from the bag adds a challenge.
    m.bag_m.item_num_change.add(([kinds]) => void (kinds.includes(TICKET) && this.checkHasChallengeNum()));
  }

  private async showPage(): Promise<void> {
    const selectCopyId = this.copyId;
    this.copyId = 0;
    await m.uiMgr.showAndUpdateUI(NeutralCopySelectView, { selectCopyId });
  }

  // ── Challenges ──

  get CurChallengeNum(): number {
    return this.control.proxy.CurChallengeNum;
  }

  readonly showRedDot = (): boolean => this.isShowReddot || (this.isFirst && this.buy_num > 0);
  readonly isReachedTheLimit = (): boolean => this.CurChallengeNum >= this.control.proxy.TotallChallengeNum;

  setRedDot(hasChallenges: boolean): void {
    this.isShowReddot = hasChallenges;
    if (hasChallenges) this.isFirst = true;
  }

  async checkHasChallengeNum(): Promise<void> {
    const reply = await ask(NeutralBossMsg.CS_NEUTRAL_COPY_LIST_INFO, { id: 0 });
    if (!isFine(reply)) return;
    this.control.proxy.takeCounts(reply);
    this.onCounts(reply);
  }

  /** `isSeen` is set when the player is looking at the counts: after that, only new challenges bring back the red dot. */
  onCounts(counts: Sc_10180001 | Sc_10180010, isSeen = false): void {
    const hadDot = this.showRedDot();
    this.setRedDot(counts.surplus_num > 0);
    if (isSeen && counts.surplus_num === 0) this.isFirst = false;
    this.buy_num = purchaseLimit(m.st.getCopyOneData(NEUTAL_COPY_ID), m.vip.vipGrade) - counts.buy_num;
    // The server does not push a regenerated challenge.
    if ('surplus_time' in counts && counts.surplus_num === 0 && counts.surplus_time > 0) {
      timer.once(counts.surplus_time * 1000, this, this.checkHasChallengeNum);
    }
    if (hadDot === this.showRedDot()) return;
    m.common_tab.refreshETabViewBtns();
    m.main_m.updateBtnById(MainButton.neutralBoss);
  }

  /** Offers a ticket from the bag first. `done` runs only after a purchase for diamonds. */
  async popupBuyDialog(done?: (reply: Sc_10180010) => void): Promise<void> {
    const list = await askToOpen(NEUTAL_COPY_ID, this.control.requestCopyListInfo());
    if (!list) return;
    const buy = async (): Promise<void> => {
      const reply = await this.control.requestBuyEnterNumber();
      if (reply) done?.(reply);
    };
    const offerDiamonds = (): void => m.common_popUp_m.showDiamondBuyTip(NEUTAL_COPY_ID, list.buy_num, buy);
    if (this.isReachedTheLimit()) {
      D2TweenEffectUtil.showTipsDownToUp('挑战次数已满, 无需购买', 26, false);
    } else if (m.bag_m.checkItemExitByTabId(TICKET)) {
      await m.common_tips.showTipsDialog({
        title: '温馨提示',
        content: '是否消耗挑战券，增加挑战次数？',
        sureBtn: { btnName: '确定', cb: () => this.useTicket() },
        cancelBtn: { btnName: '取消', cb: offerDiamonds },
      });
    } else {
      offerDiamonds();
    }
  }

  private async useTicket(): Promise<void> {
    const id = m.bag_m.getItemIdsByTabId(TICKET)?.[0];
    if (!id || !(await m.bag_m.model.usePropProto(id, 1))) return;
    Toast.Show('挑战券使用成功！');
    void this.control.requestCopyListInfo();
  }

  // ── The fight ──

  readonly showCopyBattleView = this.fight.showCopyBattleView;
  readonly exitCopyBattleView = this.fight.exitCopyBattleView;
  readonly showAccoutDialog = this.fight.showAccoutDialog;
  readonly upDatePlayerEnter = this.fight.upDatePlayerEnter;
  readonly upDatePlayerExit = this.fight.upDatePlayerExit;

  clickNeutralCopyInspire(): void {
    void this.control.requestClickCopyInspire(this.control.proxy.CurChallgeCopyId);
  }

  // ── Pushes outside a fight ──

  relinkNeutralBoss(): void {
    onPush(NeutralBossMsg.resumed, (running) => this.fight.resume(running));
  }

  receiveBossRebirth(): void {
    this.offReceiveNeutralBossRebirth();
    this.stopRebirth = onPush(NeutralBossMsg.SC_NEUTRAL_BOSS_REBIRTH, ({ fuben_id, fuben_type }) => {
      void m.bossCommon_m.addOneBossRelifeUI(fuben_id, fuben_type, () => {
        if (!isHeldByCopy()) void this.showCopySelectViewBycopyId(fuben_id);
      });
    });
  }

  private stopRebirth: (() => void) | undefined;

  offReceiveNeutralBossRebirth(): void {
    this.stopRebirth?.();
  }
}
