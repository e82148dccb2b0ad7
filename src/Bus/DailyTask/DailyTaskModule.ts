/*
 * Connects the daily task cache and proxy with the tabbed window, the main button and the red
 * dots. Once the function is open, its pages are added and later refetches are set up. Replies
 * come back through the proxy, which fills the cache before it calls `onInfoRes` or
 * `onRetrieveInfoRes`; these redraw only the views that are showing. Red dot checks read the cache
 * and cause the first request themselves if it has no data yet.
 */
import { whenOpen } from '#src/Bus/FuncOpen/whenOpen';
import { MainButton } from '#src/config/buttonIds';
import { Injectable, moduleInjector } from '#src/framework/app/inject';
import { Module } from '#src/framework/app/Module';
import { refetchLater } from '#src/framework/network/keepFresh';
import { addPage, systemIcon } from '#src/ui/tab/addPage';
import { DailyRetrieveView } from './DailyRetrieveView';
import { DailyTaskCache, EDailyType } from './DailyTaskCache';
import { DailyTaskMainView } from './DailyTaskMainView';
import { DailyTaskProxy } from './DailyTaskProxy';
import { TaskDescribeUIView } from './TaskDescribeUIView';

declare global {
  interface Modules {
    dailyTask_m: DailyTaskModule;
  }
}

const VIEW_ID: ViewId = 391002;
/** Type of the tabbed window with the daily pages. */
const WINDOW = 'DailyTaskMainView';
const RETRIEVE_TITLE = 61050;

/** Daily tasks and their rewards. */
@Injectable(moduleInjector)
export class DailyTaskModule extends Module {
  static override readonly _name = 'dailyTask_m';

  readonly cache = new DailyTaskCache();
  /**
   * Must follow `cache`, as fields are initialised in order and the proxy is given that object.
   */
  readonly proxy = new DailyTaskProxy(this.cache);
  /**
   * Red dots can be checked many times before the first reply; this keeps them from sending a
   * request each time.
   */
  private hasAsked = false;

  override afterStart(): void {
    whenOpen(VIEW_ID, this.onFuncOpen, this);
  }

  onFuncOpen(): void {
    this.addPages();
    refetchLater(this.refetch, this);
  }

  /** Before the first reply there is nothing to refresh; the red dot asks for it. */
  private refetch(): void {
    if (this.cache.taskMsg) this.proxy.reqInfo();
  }

  /**
   * '1' is the `uiKey` of the page with normal tasks, which `addPages` makes from
   * `EDailyType.normal`.
   */
  readonly showDailyTaskView = (): Promise<void> => m.common_tab.showETabViewByType(WINDOW, '1');

  /** Shows a task's details. */
  async showDialog(row: Tables['cfg_missionDaily']): Promise<void> {
    await m.uiMgr.showAndUpdateUI(TaskDescribeUIView, row);
  }

  /** Returns whether anything can be claimed. The first call before any data has arrived requests it. */
  readonly dailyTaskIsShowRedDot = (type = EDailyType.all): boolean => {
    const { cache, proxy } = this;
    // Activity chests belong to no task type, so one that can be claimed lights the dot whichever
    // type is asked for.
    if (cache.taskMsg) return cache.canGetReward(type) || cache.canGetActiveReward();
    if (!this.hasAsked) {
      this.hasAsked = true;
      proxy.reqInfo();
    }
    return false;
  };

  /** Called when a task makes progress. */
  updataDailyTask(missionId: number, count: number): void {
    // Stops only when the tasks are known and none uses the mission. Before the first reply the
    // button is updated anyway, as there is nothing to compare with.
    if (this.cache.taskMsg && !this.cache.updateTaskPro(missionId, count)) return;
    m.main_m.updateBtnById(MainButton.dailyTasks);
  }

  onInfoRes(): void {
    if (m.uiMgr.isShowing(DailyTaskMainView)) {
      // `all` leaves the page on the type it is showing, so a reply never switches the player's
      // tab.
      m.uiMgr.updateUI(DailyTaskMainView, EDailyType.all);
      m.common_tab.refreshETabViewBtns();
    }
    m.main_m.updateBtnById(MainButton.dailyTasks);
  }

  onRetrieveInfoRes(): void {
    m.uiMgr.shownUI(DailyRetrieveView)?.onUpdateUI();
  }

  private addPages(): void {
    // Both task pages share one view. Their `uiKey` tells the tabs apart, and `onSelect` passes
    // the type to the view.
    const tasks = (type: EDailyType) => ({
      window: WINDOW,
      uiKey: String(type),
      dot: () => this.dailyTaskIsShowRedDot(type),
      onSelect: () => m.uiMgr.showAndUpdateUI(DailyTaskMainView, type),
    });
    addPage(DailyTaskMainView, VIEW_ID, tasks(EDailyType.normal));
    addPage(DailyTaskMainView, {
      title: '限时活动',
      icon: systemIcon('xianshihuodong'),
      ...tasks(EDailyType.active),
    });
    const title = m.st.getLanguage(RETRIEVE_TITLE);
    // Has no `dot`, as the red dot checks here cover only tasks and chests.
    addPage(DailyRetrieveView, { title, icon: systemIcon('xianshihuodong'), window: WINDOW });
  }
}
