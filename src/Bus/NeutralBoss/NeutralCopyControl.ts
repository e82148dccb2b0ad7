import { confirmOffer } from '#src/Bus/Common/challengeOffer';
import { text } from '#src/Bus/Common/text';
import { ECopy } from '#src/Bus/Main/playerTypes';
import { LanguageId } from '#src/config/LanguageId';
import { isFine } from '#src/framework/network/replies';
import type { Sc_10180001, Sc_10180010 } from '#src/proto';
import { NetReturnCode } from '#src/proto/netIds';
import { Toast } from '#src/ui/tips/Toast';
import { NeutralAwardDialog } from './NeutralAwardDialog';
import { NeutralCopyBattleView } from './NeutralCopyBattleView';
import { isBossDead, NeutralCopyProxy } from './NeutralCopyProxy';
import { NeutralCopySelectView } from './NeutralCopySelectView';

/** Sends the screens' requests through the proxy and passes the replies to the manager and the screens. */
export class NeutralCopyControl {
  readonly proxy = new NeutralCopyProxy();

  static getControl(): NeutralCopyControl {
    return m.neutral_m.control;
  }

  // ── The list ──

  async requestCopyListInfo(): Promise<Sc_10180001 | undefined> {
    const reply = await this.proxy.requestCopyListInfo();
    if (!reply) return undefined;
    m.neutral_m.onCounts(reply, true);
    this.updateSeclectViewData();
    return reply;
  }

  /** Asks which fights the player has paid for. A reload loses that state, and a boss may have died meanwhile. */
  async requestJoined(): Promise<void> {
    const { proxy } = this;
    const doubtful = proxy.BossListData.filter(
      (boss) => proxy.joined.has(boss.id) || (!isBossDead(boss) && boss.boss_now_hp < boss.boss_init_hp),
    );
    await Promise.all(doubtful.map(({ id }) => proxy.requestPlayerCopyInspire(id)));
    this.updateSeclectViewData();
  }

  async requestFocusOnBoss(copyId: number): Promise<void> {
    await this.proxy.requestFocusOnBoss(copyId);
    this.updateSeclectViewData();
  }

  async requestBuyEnterNumber(): Promise<Sc_10180010 | undefined> {
    const reply = await this.proxy.requestBuyEnterNumber();
    if (!reply) return undefined;
    m.neutral_m.onCounts(reply);
    this.updateSeclectViewData();
    return reply;
  }

  updateSeclectViewData(): void {
    m.uiMgr.shownUI(NeutralCopySelectView)?.initData();
  }

  openAwardDialog(copyId: number): void {
    void NeutralAwardDialog.showDialog(copyId);
  }

  // ── The fight ──

  /** Asks for confirmation if the VIP switch needs more challenges than are left. */
  requestChallengeBoss(copyId: number): void {
    const isMultiple = m.neutral_m.timesChanges?.isAutoAction ?? false;
    const { CurChallengeNum: left, joined } = this.proxy;
    const isShort = isMultiple && left > 0 && left < m.vip.getCurTimesChallenge(ECopy.NeutralBoss);
    const send = () => this.challenge(copyId, isMultiple);
    if (isShort && !joined.has(copyId)) confirmOffer(text(LanguageId.COM_LACKDOUBLENUM), send);
    else void send();
  }

  /** Returns whether the server has let the player in. */
  async challenge(copyId: number, isMultiple: boolean): Promise<boolean> {
    const reply = await this.proxy.requestChallengeBoss(copyId, isMultiple);
    if (isFine(reply)) {
      void m.neutral_m.showCopyBattleView(copyId);
      void m.neutral_m.checkHasChallengeNum();
    } else if (reply.res.result === NetReturnCode.ERR_WORLD_BOSS_DIE) {
      void this.requestCopyListInfo();
    }
    return isFine(reply);
  }

  /** Returns whether the inspire was bought. The popup is updated only for manual purchases. */
  async requestClickCopyInspire(copyId: number, auto = false): Promise<boolean> {
    const count = await this.proxy.requestClickCopyInspire(copyId);
    if (count === undefined) return false;
    Toast.Show('鼓舞成功！');
    m.neutral_m.inspireMap.set(copyId, count);
    this.battleView?.updateInspireView(count);
    if (!auto && m.uiMgr.isShowing('InspireUIView')) void m.bossCommon_m.updateInspire(count, ECopy.NeutralBoss);
    return true;
  }

  /** Leaves the fight regardless of the server's reply. */
  async requestBackMainCity(copyId: number): Promise<void> {
    await this.proxy.requestBackMainCity(copyId);
    await m.neutral_m.exitCopyBattleView();
  }

  /** The fight overlay, or undefined while it is hidden. */
  get battleView(): NeutralCopyBattleView | undefined {
    return m.uiMgr.shownUI(NeutralCopyBattleView);
  }
}
