import { type DisplayNode, timer } from '#engine';
import { LayerType } from '#src/ui/layers/LayerType';
import { UIEventKey } from '#src/ui/view/UIEventKey';
import { onPress } from './cells';

/** The icon that prompts for real-name registration. It lies above the main screen, on the tabbed windows' layer. */
export class FatigueIcon {
  private readonly margin: number;

  constructor(private readonly icon: DisplayNode) {
    this.margin = icon.right ?? 0;
    icon.right = undefined;
    onPress(icon, () => m.fatigue.showRegUI());
    this.putBack();
    this.update();
    m.gEventMgr.on(UIEventKey.UI_HIDED_EVENT_KEY, this.onHidden, this);
  }

  update(): void {
    this.icon.visible = Boolean(m.fatigue && !m.fatigue.cache.regResult);
  }

  place(): void {
    this.icon.x = m.uiMgr.stageWidth - this.margin - this.icon.width;
  }

  /** Opening a window clears the layer, so the icon is put back once all windows are closed. */
  private onHidden(): void {
    timer.callLater(this, this.putBack);
  }

  private readonly putBack = (): void => {
    const layer = m.gLayerMgr.getLayerByType(LayerType.UseCommonTabViewLayer);
    if (!layer || layer.children.some((child) => child !== this.icon)) return;
    if (this.icon.parent !== layer) m.gLayerMgr.addNodeToLayer(this.icon, LayerType.UseCommonTabViewLayer);
    this.place();
  };
}
