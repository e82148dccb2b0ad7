/*
 * Shows the missed tasks and the points available for buying them back. Showing the page empties
 * the list and sends a request; the proxy stores the reply in the cache, and the module then calls
 * `onUpdateUI`, which draws from there. The same request is repeated when a new day begins while
 * the page is open.
 */
import { NEW_DAY_EVENT } from '#src/framework/events/playerEvents';
import type { Pt_Daily_Retrieve } from '#src/proto';
import { cellsOf } from '#src/ui/cells';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { showInPlace } from '#src/ui/sameItem';
import { DailyRetrieveUI } from '#src/ui/scenes/DailyTask/DailyRetrieveUI';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';

declare global {
  interface Views {
    DailyRetrieveView: DailyRetrieveView;
  }
}

const TIPS = 61051;

/** Lets the player buy back the tasks missed the day before. */
export class DailyRetrieveView extends UIPanel<DailyRetrieveUI> {
  static readonly _name = 'DailyRetrieveView';
  static readonly ress = [...DailyRetrieveUI.ress, 'res/atlas/uiRes/main-view.atlas'];
  override layerType = LayerType.UseCommonTabViewLayer;
  override labelType = LabelType.Dynamic;

  override afterInit(): void {
    this.ui = new DailyRetrieveUI();
    const { list_task, txt_tips, btn_add } = this.ui;
    cellsOf(list_task, { draw: ({ node }, missed: Pt_Daily_Retrieve) => node.update(missed) });
    txt_tips.text = m.st.getLanguage(TIPS);
    EngineUtil.bindClickEvent(btn_add, m.dailyTask_m.showDailyTaskView);
  }

  override afterShow(): void {
    // Rows from an earlier visit may be out of date, so they go before the request is sent. The
    // "none" text is hidden as well, because an empty list means nothing until the reply is in.
    this.ui.list_task.array = [];
    this.ui.txt_none.visible = false;
    m.dailyTask_m.proxy.reqRetrieveInfo();
    // Can be passed without binding, as the proxy defines it as an arrow function.
    this.whileShown(NEW_DAY_EVENT, m.dailyTask_m.proxy.reqRetrieveInfo);
  }

  override onUpdateUI(): void {
    const { retrievePoints, retrieveMsg } = m.dailyTask_m.cache;
    this.ui.txt_points.text = String(retrievePoints);
    showInPlace(this.ui.list_task, retrieveMsg);
    this.ui.txt_none.visible = retrieveMsg.length === 0;
  }
}
