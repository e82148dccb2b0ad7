/*
 * Draws the tasks of one type and the row of activity chests from the daily task cache. The chests
 * are built once, from the table, and later only have their progress updated. Each showing
 * requests new data, and `onUpdateUI` redraws the page, both on a tab change and after a reply.
 * While a task of the current type is cooling down, a timer counts the cached times down every
 * second and refreshes the list.
 */
import { timer } from '#engine';
import { DateUtil } from '#src/framework/time/DateUtil';
import type { Pt_Daily_Task_Msg } from '#src/proto';
import { cellsOf } from '#src/ui/cells';
import { LayerType } from '#src/ui/layers/LayerType';
import { DailyActiveItemUI } from '#src/ui/scenes/DailyTask/DailyActiveItemUI';
import { DailyTaskMainViewUI } from '#src/ui/scenes/DailyTask/DailyTaskMainViewUI';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { EDailyType } from './DailyTaskCache';
import { DailyTaskActItem } from './view/DailyTaskActItem';

declare global {
  interface Views {
    DailyTaskMainView: DailyTaskMainView;
  }
}

/** Lists today's tasks of one type, below the activity point chests. */
export class DailyTaskMainView extends UIPanel<DailyTaskMainViewUI> {
  static readonly _name = 'DailyTaskMainView';
  static readonly ress = [...DailyTaskMainViewUI.ress, ...DailyActiveItemUI.ress, 'res/atlas/uiRes/main-view.atlas'];
  override layerType = LayerType.UseCommonTabViewLayer;
  override labelType = LabelType.Dynamic;
  /**
   * Remembered because updates after a server reply do not say which tab is open.
   */
  private type = EDailyType.normal;
  private boxes: readonly DailyTaskActItem[] = [];

  override afterInit(): void {
    this.ui = new DailyTaskMainViewUI();
    const { list_task, box_act, bar_bg } = this.ui;
    cellsOf(list_task, { draw: ({ node }, task: Pt_Daily_Task_Msg) => node.update(task) });
    const rows = m.dailyTask_m.cache.cfgActive;
    // Each chest gets an equal, whole share of the bar: a width of 604 with 5 chests gives 120
    // each, and the remaining 4 stay unused.
    const slot = Math.floor(bar_bg.width / rows.length);
    this.boxes = rows.map((row, index) => {
      const box = DailyTaskActItem.create();
      box.update(row, index + 1, slot, rows.length);
      // Add it behind the earlier chests, because its bar segment starts under the previous one.
      box_act.addChildAt(box, 0);
      return box;
    });
  }

  override afterShow(): void {
    this.ui.list_task.scrollTo(0);
    this.fetch();
  }

  /** Some tasks open and close at whole hours. */
  private fetch(): void {
    m.dailyTask_m.proxy.reqInfo();
    const nextHour = DateUtil.serverClock().getUTCHours() + 1;
    // Waits until one second past the next full hour by the server's clock, so the request does
    // not go out before the change. Each run schedules the following one, which keeps the list
    // current for as long as the page is shown.
    this.delayWhileShown(DateUtil.getTimeTo(nextHour) + DateUtil.MS_PER_SECOND, this.fetch);
  }

  /** Passing `all` keeps the current type. */
  override onUpdateUI(type = EDailyType.all): void {
    const { cache } = m.dailyTask_m;
    const { list_task, text_res } = this.ui;
    // `all` is 0 and therefore falls through to the stored type, while a tab's own type replaces
    // it.
    this.type = type || this.type;
    list_task.array = cache.getTaskMsgSorted(this.type);
    text_res.text = String(cache.totalActive);
    // Stops the loop of the previous update first, since the new data or the newly chosen type may
    // have no cooldown left.
    timer.clear(this, this.onTimer);
    if (cache.hasCD(this.type)) {
      this.loopWhileShown(1000, this.onTimer);
      this.onTimer();
    }
    for (const box of this.boxes) box.updatePro();
  }

  private onTimer(): void {
    if (!m.dailyTask_m.cache.updateCD(this.type)) timer.clear(this, this.onTimer);
    // Runs even when the timer has just been stopped, so the rows are drawn once more with their
    // final times.
    this.ui.list_task.refresh();
  }
}
