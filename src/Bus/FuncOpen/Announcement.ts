import type { DisplayNode, View } from '#engine';
import { GetEquipPopWinComp } from '#src/Bus/Common/GetEquipPopWinComp';
import { EngineUtil } from '#src/ui/EngineUtil';
import { UEConst } from '#src/ui/effects/UEConst';
import { LayerDepend, LayerType } from '#src/ui/layers/LayerType';
import { viewNamed } from '#src/ui/manager/ViewRegistry';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';

/** Width of the cell that the light effect was drawn for, and of the effect's images. */
const [CELL, LIGHT] = [110, 134];

export type ViewRow = Tables['cfg_uiview'];

interface AnnouncementUI extends View {
  readonly popView: DisplayNode;
  /** Shows the function's icon or model. Tapping it closes the view. */
  readonly item: DisplayNode;
}

/** Announces a newly opened function on top of everything else. The next queued one follows when it closes. */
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

  /** Restarts for each function, even while another one is still showing. */
  override onUpdateUI(row?: ViewRow): void {
    if (!row) return;
    this.stop();
    this.fill(row, m.st.table.cfg_functionopen.row(row.func_id));
  }

  /** Plays a light around a node, scaled to its size. */
  protected light(node: DisplayNode): void {
    const scale = node.width / CELL;
    const place = (LIGHT - (LIGHT - CELL) * scale) / 2;
    m.ueMgr.hide(UEConst.UE_ANI_FORGE, node);
    m.ueMgr.show(UEConst.UE_ANI_FORGE, node, { x: place, y: place })?.scale(scale);
  }

  protected abstract fill(row: ViewRow, func: Tables['cfg_functionopen'] | undefined): void;
  /** Stops timers and tweens. */
  protected abstract stop(): void;

  protected readonly close = (): void => {
    this.stop();
    m.uiMgr.hideUI(viewNamed(this.name));
    void m.funcOpen.showNextOpen();
  };
}
