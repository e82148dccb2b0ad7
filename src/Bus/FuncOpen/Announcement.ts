import type { DisplayNode, View } from '#engine';
import { GetEquipPopWinComp } from '#src/Bus/Common/GetEquipPopWinComp';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerDepend, LayerType } from '#src/ui/layers/LayerType';
import { viewNamed } from '#src/ui/manager/ViewRegistry';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';

export type ViewRow = Tables['cfg_uiview'];

interface AnnouncementUI extends View {
  readonly popView: DisplayNode;
  /** Shows what stands for the function; a tap on it closes. */
  readonly item: DisplayNode;
}

/** Above everything: tells of a function that has just opened. The next one that waits follows when it closes. */
export abstract class Announcement<UI extends AnnouncementUI> extends UIPanel<UI> {
  override layerType = LayerType.UnknowLayer;
  override labelType = LabelType.Dynamic;
  override layerDepend = LayerDepend.none;

  protected bind(): void {
    const { popView, item } = this.ui;
    const frame = popView.getComponent(GetEquipPopWinComp);
    if (frame) frame.closeCb = () => this.close();
    EngineUtil.bindClickEvent(item, this.close, this);
  }

  /** Begins anew for every function, also while it still shows another one. */
  override onUpdateUI(row?: ViewRow): void {
    if (!row) return;
    this.stop();
    this.fill(row, m.st.table.cfg_functionopen?.row(row.func_id));
  }

  protected abstract fill(row: ViewRow, func: Tables['cfg_functionopen'] | undefined): void;
  /** Ends timers and tweens. */
  protected abstract stop(): void;

  protected readonly close = (): void => {
    this.stop();
    m.uiMgr.hideUI(viewNamed(this.name));
    void m.funcOpen.showNextOpen();
  };
}
