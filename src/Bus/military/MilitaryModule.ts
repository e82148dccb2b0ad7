/*
 * This connects the server's messages about rank and task with the screens that show them. Each
 * update goes into the cache first, and the dots, tabs and task displays are then redrawn from it.
 * Status pushes are handled from init on, while the tab view and the dot's listeners wait until
 * the function opens. A promotion is only requested here, and the new rank comes back through
 * onStatus.
 */
import { Signal, timer } from '#engine';
import { whenOpen } from '#src/Bus/FuncOpen/whenOpen';
import { MainButton } from '#src/config/buttonIds';
import { Injectable, moduleInjector } from '#src/framework/app/inject';
import { Module } from '#src/framework/app/Module';
import type { Pt_TaskItem, Pt_task_doing, Sc_10590001 } from '#src/proto';
import { type TabBtn, TabViewType } from '#src/ui/tab/tabTypes';
import { MilitaryCache } from './MilitaryCache';
import { MilitaryProgressUIView } from './MilitaryProgressUIView';
import { MilitaryProxy } from './MilitaryProxy';
import { MilitaryTaskUI } from './MilitaryTaskUI';
import { MilitaryUpgradeUIView } from './MilitaryUpgradeUIView';
import { MilitaryText } from './militaryText';

declare global {
  interface Modules {
    military: MilitaryModule;
  }
}

const MILITARY_VIEW: ViewId = 391301;

/** The player's military rank. All heroes have it, and it makes them stronger. */
@Injectable(moduleInjector)
export class MilitaryModule extends Module {
  static override readonly _name = 'military';

  readonly cache = new MilitaryCache();
  readonly proxy = new MilitaryProxy();
  readonly rankChange = new Signal();
  /**
   * Undefined until onRank first runs, so that run counts as a change even at rank 1.
   */
  private lastRank: number | undefined;

  override afterStart(): void {
    m.uiMgr.registUI(MilitaryTaskUI);
  }

  init(): void {
    this.proxy.listenerStatus(this.onStatus);
    whenOpen(MILITARY_VIEW, this.onOpened, this);
  }

  private onOpened(): void {
    m.common_tab.registETabView({
      type: TabViewType.ArmyRank,
      isShowTabBar: true,
      tabBtns: [],
      defaultTitle: m.st.getLanguage(MilitaryText.title),
      onClickBackBtn: () => m.uiMgr.hideUI(MilitaryTaskUI),
    });
    // Items, hero levels and fight power decide together with the tasks whether a promotion is
    // possible, so a change in one of them can switch the dot.
    m.bag_m.item_num_change.add(this.updateDot, this);
    m.role_m.onRoleUpGrade.add(this.updateDot, this);
    m.YMain.fightPowerChange.add(this.updateDot, this);
    // A status may have arrived before the function opened, so the screens catch up with the cache
    // here.
    this.onRank();
  }

  // ── Updates from the server ──

  private readonly onStatus = ({ rank, task }: Sc_10590001): void => {
    this.cache.updateRank(rank, task);
    this.onRank();
  };

  private onRank(): void {
    const { rank } = this.cache;
    // A push can bring a new task at the same rank. The tabs, the signal and the heroes' rank need
    // work only when the rank differs, while the dot and the task are refreshed each time.
    if (rank !== this.lastRank) {
      this.lastRank = rank;
      // A closed window needs no new tabs now, because showMilitaryView builds them on opening.
      if (m.uiMgr.isShowing(MilitaryTaskUI)) this.upMilitaryRankTab();
      this.rankChange.dispatch();
      m.role_m.setRoleRank();
    }
    this.updateDot();
    this.updateTaskUI();
  }

  updateTaskStatus(task: Pt_TaskItem): void {
    this.cache.updateTaskStatus(task);
    this.updateDot();
    this.updateTaskUI();
  }

  updateTaskProgress(progress: Pt_task_doing): void {
    this.cache.updateTaskProgress(progress);
    this.updateDot();
    this.updateTaskUI();
  }

  // ── Screens ──

  /** Opens the window at the next rank. */
  readonly showMilitaryView = async (): Promise<void> => {
    const ranks = this.upMilitaryRankTab();
    // The last tab is the next rank, or the current one if no higher rank has a row.
    if (ranks) await m.common_tab.showETabViewByType(TabViewType.ArmyRank, ranks.at(-1)?.uiKey);
  };

  /** Requests the promotion to the next rank. */
  async rise(): Promise<void> {
    // Read before the request, because the status push may raise the cached rank while the reply
    // is awaited. Rising from 2 must celebrate 3, not 4.
    const next = this.cache.rank + 1;
    if (await this.proxy.upReq()) await this.showUpgradeView(next);
  }

  /** Celebrates a new rank. */
  readonly showUpgradeView = (rank: number) => m.uiMgr.showAndUpdateUI(MilitaryUpgradeUIView, rank);

  /** Without `rank`, returns whether the player can be promoted. */
  readonly getBtnIfDot = (rank?: number): boolean => this.cache.isRankDot(rank);

  /** Gives the window a page for every rank up to the next one. Returns undefined before the function is unlocked. */
  upMilitaryRankTab(): readonly TabBtn[] | undefined {
    const config = m.common_tab.getTabView(TabViewType.ArmyRank);
    if (!config) return undefined;
    // At rank 3 this gives 1, 2, 3 and 4. Numbers without a config row are dropped below, so the
    // highest rank has no page after it.
    const ranks = Array.from({ length: this.cache.rank + 1 }, (_, index) => index + 1);
    config.tabBtns = ranks.flatMap((rank): TabBtn[] => {
      const row = m.st.getArmyRankItem(rank);
      if (!row) return [];
      return [
        {
          uiKey: String(rank),
          showName: row.name,
          icon: `uiRes/common-tabs-icon/icon_sys_military_rank_${rank}.png`,
          sortPriority: rank,
          isShowDot: (show) => show(this.getBtnIfDot(rank)),
          onSelect: () => m.uiMgr.showAndUpdateUI(MilitaryTaskUI, rank),
        },
      ];
    });
    return config.tabBtns;
  }

  readonly updateDot = (): void => {
    m.main_m.updateBtnById(MainButton.military);
    if (!m.uiMgr.isShowing(MilitaryTaskUI)) return;
    m.common_tab.refreshETabViewBtns(TabViewType.ArmyRank, true);
    // No rank is passed, so the page stays on the one it shows.
    m.uiMgr.updateUI(MilitaryTaskUI);
  };

  updateTaskUI(): void {
    m.uiMgr.shownUI(MilitaryProgressUIView)?.onUpdateUI();
    timer.callLater(this, this.showTask);
  }

  private showTask(): void {
    // Updates can arrive before the view is unlocked, and the main screen is told of the task only
    // once it is open.
    if (m.YMain.get_is_open(MILITARY_VIEW)) m.main_m.onMilitaryTaskUpdate();
  }
}
