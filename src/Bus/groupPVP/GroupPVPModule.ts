/*
 * Ties the group PvP mode to the rest of the client. The proxy writes server pushes into the cache
 * and then runs callbacks set up in `init`, which move the tap cover, the line-up screens and the
 * bouts on. The cache and the proxy are created in `afterStart`, so that has to run before `init`.
 * The season's dates and the unlock condition decide whether the main button and the tabs are
 * there, and `showView` loads fresh data before it opens the window.
 */
import { Handler, timer } from '#engine';
import { askToOpen } from '#src/Bus/Common/askToOpen';
import { showEnding } from '#src/Bus/Common/showEnding';
import { text } from '#src/Bus/Common/text';
import { MainButton } from '#src/config/buttonIds';
import { EGroupPVPStatus, groupPVPCopyId } from '#src/config/groupPvp';
import { Injectable, moduleInjector } from '#src/framework/app/inject';
import { Module } from '#src/framework/app/Module';
import { LOGIN_END_EVENT, NEW_DAY_EVENT } from '#src/framework/events/playerEvents';
import { ServerTime } from '#src/framework/time/ServerTime';
import type { Sc_10640014 } from '#src/proto';
import { pageOf, systemIcon } from '#src/ui/tab/addPage';
import { GroupPVPBouts } from './GroupPVPBouts';
import { GroupPVPCache } from './GroupPVPCache';
import { GroupPVPProxy } from './GroupPVPProxy';
import { GROUP_PVP_VIEW_ID, GROUP_PVP_WINDOW, GroupPVPText } from './groupPVPTypes';
import { MatchCover } from './MatchCover';
import { GroupPVPPointReward } from './ui/GroupPVPPointReward';
import { GroupPVPRank, GroupPVPRankCross, GroupPVPRankLast } from './ui/GroupPVPRank';
import { GroupPVPTeamSeq } from './ui/GroupPVPTeamSeq';
import { GroupPVPView } from './ui/GroupPVPView';

declare global {
  interface Modules {
    groupPvp: GroupPVPModule;
  }
}

const DOT_DELAY_MS = 100;

/**
 * Page class, title row and icon name of each tab, in the order in which they are registered.
 * `beginDay` walks the same list, so a page added here is also refreshed on a new day.
 */
const pages = [
  [GroupPVPView, GroupPVPText.mainTab, 'dianfengduijue'],
  [GroupPVPPointReward, GroupPVPText.pointsTab, 'meirijiangli'],
  [GroupPVPRank, GroupPVPText.localTab, 'huangyejingjichangbenfu'],
  [GroupPVPRankCross, GroupPVPText.crossTab, 'huangyejingjichangkuafu'],
  [GroupPVPRankLast, GroupPVPText.lastTab, 'huangyejingjichangshangsaiji'],
] as const;

/** Matches of three players against three, in monthly seasons. The server fights every bout. */
@Injectable(moduleInjector)
export class GroupPVPModule extends Module {
  static override readonly _name = 'groupPvp';

  declare cache: GroupPVPCache;
  declare proxy: GroupPVPProxy;
  private readonly bouts = new GroupPVPBouts();
  readonly cover = new MatchCover();
  private isOpen = false;
  /** True if the mode has been unlocked and its window not shown since. */
  private isNew = false;

  /**
   * Field initialisers run from top to bottom, so `bouts` has to stay declared above this line.
   */
  readonly exitBattle = this.bouts.exitBattle;

  override afterStart(): void {
    this.cache = new GroupPVPCache();
    this.proxy = new GroupPVPProxy(this.cache);
    m.uiMgr.registUI(GroupPVPView);
  }

  init(): void {
    const { proxy, bouts } = this;
    // Drops whatever arguments an event passes. Handed over directly, `checkFuncOpen` could take
    // an upgraded role for a true `isLogin` and show the greeting.
    const check = (): void => this.checkFuncOpen();
    proxy.listenOpen(check);
    proxy.listenStatus(() => {
      this.cover.update(this.cache.status);
      this.showLineUps(false);
    });
    // The line-ups animate only if the cache holds a match result once the pushed teams are in it.
    // Status pushes redraw them without animation.
    proxy.listenMatch(() => this.showLineUps(this.cache.hasMatchResult));
    proxy.listenOffLine(onOffLineRes);
    proxy.listenWarcmd(bouts.onWarcmdRes);
    proxy.listenReward(bouts.onWarRewardRes);
    proxy.listenPointRewardRed();
    m.team_m.onEnterCopy.add(onTeamEnter);
    m.role_m.onRoleUpGrade.add(check);
    m.role_m.onRoleAdd.add(check);
    m.task_m.onTaskComplete.add(check);
    m.gEventMgr.on(LOGIN_END_EVENT, () => this.checkFuncOpen(true), this);
    m.gEventMgr.on(NEW_DAY_EVENT, this.beginDay, this);
    m.YMain.closeAtReconnect({ isShown: () => bouts.isStranded, close: () => bouts.close() });
    check();
  }

  // ── The season ──

  private checkFuncOpen(isLogin = false): void {
    const { cache } = this;
    const isDue = cache.leftTime > 0 && cache.funcOpen;
    // Many events lead here, so the work below is done only when the mode changes between open and
    // closed. The greeting therefore depends on the login call being the one that opens it.
    if (isDue === this.isOpen) return;
    this.isOpen = isDue;
    if (!isDue) {
      m.main_m.lockBtnById(MainButton.groupPvp);
      return;
    }
    this.isNew = true;
    m.main_m.unLockBtnById(MainButton.groupPvp);
    this.addPages();
    if (isLogin) this.checkLoginAlert();
    // The first whole second that is strictly after the end: an end at 10,000 ms or at 10,500 ms
    // both give 11. The check then runs again and can lock the button.
    const afterEnd = Math.floor(cache.dateEnd.getTime() / 1000) + 1;
    ServerTime.alarmClock(
      afterEnd,
      Handler.create(this, () => this.checkFuncOpen()),
    );
  }

  /** A new season resets the points, which light the red dot. */
  private async beginDay(): Promise<void> {
    if (!this.cache.funcOpen || !(await this.proxy.infoReq())) return;
    this.updatePoint();
    for (const [page] of pages) void m.uiMgr.shownUI(page)?.onUpdateUI();
  }

  private addPages(): void {
    for (const [page, title, icon] of pages) {
      const button = pageOf(page, {
        title: text(title),
        icon: systemIcon(icon),
        window: GROUP_PVP_WINDOW,
        viewId: page === GroupPVPView ? GROUP_PVP_VIEW_ID : undefined,
        dot: page === GroupPVPPointReward ? this.pointDot : undefined,
      });
      // The mode can close and open again while the client runs, which brings this method back
      // with tabs that are already registered.
      if (!m.common_tab.hasRegiestBtn(button)) m.common_tab.registETabBtn(button);
    }
  }

  private checkLoginAlert(): void {
    if (m.YMain.isReconnect || this.cache.status !== EGroupPVPStatus.default) return;
    const content = text(GroupPVPText.greeting);
    void m.common_tips.showTipsDialog({ content, sureBtn: { cb: this.showView }, cancelBtn: {} });
  }

  // ── The window ──

  readonly showView = async (): Promise<void> => {
    this.isNew = false;
    if (!(await askToOpen(GROUP_PVP_WINDOW, this.proxy.infoReq()))) return;
    // Also redraws the main button, which takes away the dot that `isNew` had lit.
    this.updatePoint();
    // A bout may have begun while the reply was on its way.
    if (!this.bouts.isPlaying) await m.common_tab.showETabViewByType(GROUP_PVP_WINDOW, GROUP_PVP_WINDOW);
  };

  private showLineUps(animates: boolean): void {
    const { status, hasMatchResult } = this.cache;
    m.uiMgr.shownUI(GroupPVPView)?.updateStatus(animates);
    // The order can't be shown before the first scene; the server continues without it.
    const asksOrder = status === EGroupPVPStatus.setSeq && hasMatchResult && m.YMain.isLoginEnd;
    // Every other state hides the order screen, so the push that ends the ordering also closes it.
    if (asksOrder) void m.uiMgr.showAndUpdateUI(GroupPVPTeamSeq);
    else m.uiMgr.hideUI(GroupPVPTeamSeq);
  }

  // ── Red dots ──

  readonly pointDot = (): boolean => this.cache.pointRewardRed || this.cache.canGetPointReward(0);
  readonly groupPvpDot = (): boolean => this.pointDot() || this.isNew;

  /**
   * Pass false when the server has just reported a waiting reward. Recomputing from the cache
   * could then overwrite the flag that the push has set.
   */
  updatePoint(recomputes = true): void {
    if (recomputes) this.cache.updatePointRewardRed(this.cache.canGetPointReward(0));
    timer.once(DOT_DELAY_MS, this, this.checkPointDot);
  }

  private checkPointDot(): void {
    m.main_m.updateBtnById(MainButton.groupPvp);
    if (m.common_tab.isShowETabViewByType(GROUP_PVP_WINDOW)) m.common_tab.refreshETabViewBtns();
  }
}

/** The server has started the match and spent a challenge, so the main page's count is out of date. */
function onTeamEnter(copyType: number): void {
  if (copyType === groupPVPCopyId) m.uiMgr.shownUI(GroupPVPView)?.refresh();
}

function onOffLineRes({ success, score }: Sc_10640014): void {
  showEnding(text(GroupPVPText.endedOffline, text(success ? GroupPVPText.won : GroupPVPText.lost), score));
}
