/*
 * Shows the advice that the stronger module has chosen, one row for each feature, and opens the
 * feature when its button is pressed. Opening the tip asks the server for advice; the module
 * filters the reply into its cache and then calls onUpdateUI, which turns the cached ids into
 * rows. The panel holds no advice of its own, so it can be redrawn from the cache at any time
 * while it is shown.
 */
import { timer } from '#engine';
import { ResConfig } from '#src/config/ResConfig';
import { NEW_DAY_EVENT } from '#src/framework/events/playerEvents';
import { cellsOf } from '#src/ui/cells';
import type { CellOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerDepend, LayerType } from '#src/ui/layers/LayerType';
import { StrongerGuideTipUI } from '#src/ui/scenes/login/StrongerGuideTipUI';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';

declare global {
  interface Views {
    StrongerGuideTip: StrongerGuideTip;
  }
}

type TaskCell = CellOf<StrongerGuideTipUI['taskList']>;

const { mainView } = ResConfig.engineUIRes.atlas;

/**
 * What one cell draws, joined from the advice row and the view's own row, plus the view that its
 * button opens.
 */
interface Way {
  readonly icon: string;
  readonly title: string;
  readonly desc: string;
  readonly viewId: ViewId;
}

/** Lists the features that would help now, each with a link to it. */
export class StrongerGuideTip extends UIPanel<StrongerGuideTipUI> {
  static readonly _name = 'StrongerGuideTip';
  static readonly ress = [...StrongerGuideTipUI.ress, mainView];
  override layerType = LayerType.PopUpUILayer;
  override labelType = LabelType.Dynamic;
  override layerDepend = LayerDepend.none;

  override afterInit(): void {
    this.ui = new StrongerGuideTipUI();
    const { btn_close, bg, taskList } = this.ui;
    for (const node of [btn_close, bg]) EngineUtil.bindClickEvent(node, this.onHide, this);
    cellsOf(taskList, {
      draw: (cell, way: Way) => this.drawWay(cell, way),
      buttons: { go: ({ viewId }) => m.task_m.openOther(viewId, () => this.onHide()) },
    });
  }

  override afterShow(): void {
    // Clears the rows of an earlier opening, which would otherwise stay visible until the reply
    // arrives. If no reply comes, the request itself adds nothing.
    this.ui.taskList.array = [];
    void m.stronger.proxy.requestStongerGuideTip();
    // A change of the dots filters the advice already received again, without another request. The
    // work is deferred instead of running inside the event.
    this.whileShown(m.main_m.onBtnUpdate, () => timer.callLater(m.stronger, m.stronger.chooseWays));
    this.whileShown(NEW_DAY_EVENT, m.stronger.proxy.requestStongerGuideTip);
  }

  /**
   * Closing the tip counts as having seen the advice: the dot goes, while the button stays until a
   * battle is won.
   */
  override afterHide(): void {
    m.stronger.setDot(false);
  }

  override onUpdateUI(): void {
    // An id without a row yields an empty array, which flatMap drops, so a stale id leaves no
    // blank cell.
    const rows = m.stronger.cache.strongIds.flatMap((id) => m.st.table.cfg_strengthen.row(id) ?? []);
    this.ui.taskList.array = rows.map(({ view_id, function_detail }): Way => {
      const { name = '', btnpath = '' } = m.st.getUIViewItem(view_id) ?? {};
      return { icon: btnpath, title: name, desc: function_detail, viewId: view_id };
    });
  }

  private drawWay(cell: TaskCell, item: Way): void {
    cell.icon.skin = item.icon;
    cell.title.text = item.title;
    cell.desc.text = item.desc;
  }
}
