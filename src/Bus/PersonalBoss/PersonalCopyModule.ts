/*
 * Takes a lone player's boss from selection to rewards. The selection in curRoleId and curId
 * steers the requests. An accepted challenge, or a fight resumed by a push, goes to PersonalFight,
 * which calls back into rewards once the boss is dead; closing the gains window then ends the
 * fight and brings back the main scene. A sweep goes straight from its request to the gains.
 * BossChains works out the red dots, and the module keeps the combined flag that the tab reads.
 */
import { BossResult, bossCopyType } from '#src/Bus/BossCommon/bossCommonTypes';
import { onceOpened } from '#src/Bus/FuncOpen/whenOpen';
import { MainButton } from '#src/config/buttonIds';
import { Injectable, moduleInjector } from '#src/framework/app/inject';
import { Module } from '#src/framework/app/Module';
import { onPush } from '#src/framework/network/onPush';
import { ask, isFine } from '#src/framework/network/replies';
import { type Run, SingleRun } from '#src/framework/util/SingleRun';
import { PersonalBossMsg, type Pt_boss_msg, type Sc_10110003, type Sc_10110004, type Sc_10110005 } from '#src/proto';
import { addPage, systemIcon } from '#src/ui/tab/addPage';
import { refuseBy, showRefusal } from '#src/ui/tips/refusals';
import { BossChains, bossRow } from './BossChains';
import { PersonalBossBattleUIView } from './PersonalBossBattleUIView';
import { PersonalBossUIView } from './PersonalBossUIView';
import { PersonalFight } from './PersonalFight';

declare global {
  interface Modules {
    percopy_m: PersonalCopyModule;
  }
}

/** Row of `cfg_uiview`. */
const VIEW_ID: ViewId = 391102;
const PAGE = 'PersonalBossUIView';

/** Bosses that a player fights alone. Each class has its own chain, beaten in order. */
@Injectable(moduleInjector)
export class PersonalCopyModule extends Module {
  static override readonly _name = 'percopy_m';

  /** The class and the boss selected on the page. */
  curRoleId = 0;
  curId = 0;
  /** The server's state of each boss of that class, in order. */
  PBInfo: readonly Pt_boss_msg[] = [];
  private readonly chains = new BossChains();
  /**
   * The fight reports the boss it was started with, so the claim doesn't depend on curId, which
   * may have changed by then.
   */
  private readonly fight = new PersonalFight((bossId) => void this.rewards(bossId));
  private _ifPersonalBossDotTips = false;
  /**
   * Shared by the calls of challengeBoss, so that a second tap doesn't start a second battle.
   */
  private readonly entry = new SingleRun();

  override afterStart(): void {
    onceOpened(VIEW_ID, this.onFuncOpen, this);
  }

  // ── Opening the page ──

  readonly btnClickFunc = (): Promise<void> => m.common_tab.showETabViewByType(bossCopyType, PAGE);
  readonly dotFunc = (): boolean => this._ifPersonalBossDotTips;

  onFuncOpen(): void {
    addPage(PersonalBossUIView, {
      title: '个人首领',
      icon: systemIcon('gerenboss'),
      window: bossCopyType,
      dot: () => this.getIfPersonalBossDotTips(),
    });
    m.bag_m.item_num_change.add(this.ifRoleCostDot, this);
    m.role_m.onRoleAdd.add(this.ifRoleCostDot, this);
    // The two events above report later changes; this call sets the dots for the state at opening.
    this.ifRoleCostDot();
  }

  // ── Red dots ──

  readonly ifRoleCostDot = (): void => this.setIfPersonalBossDotTips(this.chains.updateDots());

  /**
   * Stores the flag before the redraws, because the page's tab reads it back through its dot
   * callback.
   */
  setIfPersonalBossDotTips(isDotted: boolean): void {
    this._ifPersonalBossDotTips = isDotted;
    m.main_m.updateBtnById(MainButton.personalBoss);
    m.common_tab.refreshETabViewBtns();
    m.uiMgr.shownUI(PersonalBossUIView)?.refreshDots();
  }
  getIfPersonalBossDotTips(): boolean {
    return this._ifPersonalBossDotTips;
  }
  getIfDot(classId: number): boolean {
    return this.chains.getIfDot(classId);
  }

  // ── Bosses ──

  bossesOf(classId: number): readonly number[] {
    return this.chains.bossesOf(classId);
  }

  /** Requests the state of the selected class's bosses. */
  async requestBosses(): Promise<void> {
    const classId = this.curRoleId;
    // Clear the list, so that the previous class's state can't start anything before the reply arrives.
    this.PBInfo = [];
    const reply = await ask(PersonalBossMsg.list, { type_id: classId });
    // The class may have changed during the request. Such a reply, fine or refused, belongs to the
    // former class and is dropped.
    if (classId !== this.curRoleId) return;
    if (isFine(reply)) this.PBInfo = reply.boss_msg;
    else refuseBy(reply.res);
  }

  readonly showBossDetail = (bossId: number): void => {
    // A row whose first monster is absent or 0 is treated like a missing row: it is logged and no
    // dialog opens.
    const monsterId = bossRow(bossId)?.monster_id[0];
    if (monsterId) void m.common_popUp_m.showBossInfoDialog(monsterId);
    else ELog.e(`【个人boss】没有这个副本数据:${bossId}`);
  };

  // ── Fights ──

  challengeBoss(): Promise<void> {
    return this.entry.run((run) => this.enterFight(run));
  }

  private async enterFight({ wait }: Run): Promise<void> {
    // Taken before the request, because curId can change while the reply is on its way. The fight
    // must run for the boss that was asked for.
    const bossId = this.curId;
    if (!bossId) {
      ELog.e('【个人boss】 curId is NULL');
      return;
    }
    const reply = await wait(ask(PersonalBossMsg.challenge, { boss_id: bossId }));
    if (!isFine(reply)) {
      refuseBy(reply.res);
      return;
    }
    // The city is hidden after acceptance, so a refusal leaves the player where they were.
    m.maincity_m.hide();
    await this.fight.start(bossId, reply);
  }

  /** Sweeps a boss that was beaten before: claims its rewards without a fight. */
  async quickRewards(): Promise<Sc_10110004 | undefined> {
    if (!this.curId) {
      showRefusal('缺少参数');
      return undefined;
    }
    const reply = await ask(PersonalBossMsg.sweep, { boss_id: this.curId });
    if (isFine(reply)) await showGains(reply);
    else refuseBy(reply.res);
    // A refused reply is returned too, so a caller must check it before treating the sweep as
    // done.
    return reply;
  }

  /** Claims the rewards after the boss has died. */
  async rewards(bossId: number): Promise<void> {
    const reply = await ask(PersonalBossMsg.claimRewards, { boss_id: bossId });
    if (isFine(reply)) {
      // Leaving waits until the gains window closes. After a refusal there is no window to close,
      // so the fight is left at once below.
      await showGains(reply, () => void this.fight.leave());
      return;
    }
    refuseBy(reply.res);
    await this.fight.leave();
  }

  /** Listens for the push that resumes a fight which outlived the connection. */
  pBossRefight(): void {
    onPush(PersonalBossMsg.resumed, (running) => this.continueFight(running));
  }

  continueFight(running: Sc_10110005): void {
    // A battle already on screen, or a challenge still awaiting its reply, takes precedence;
    // otherwise the push would start a second fight over it.
    if (m.uiMgr.isShowing(PersonalBossBattleUIView) || m.netMgr.isWaiting(PersonalBossMsg.challenge)) return;
    m.YMain.resumeFight(() => void this.fight.start(running.boss_id, running));
  }
}

async function showGains(
  { base_goods_list, base_gene_list }: Sc_10110003 | Sc_10110004,
  onClose?: () => void,
): Promise<void> {
  // Sweeps come through here too and count as won. They pass no onClose, having no battle to
  // leave.
  m.WarResult_m.war_res = BossResult.won;
  await m.WarResult_m.setGainGoods(base_goods_list, base_gene_list, onClose);
}
