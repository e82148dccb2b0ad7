/*
 * Opens a sample pop-up above the tabbed page, whose confirm button and window frame share one
 * callback, so that both ways of closing end in onHide().
 */
import { PopUpWindowComp } from '#src/Bus/Common/PopUpWindowComp';
import { ResConfig } from '#src/config/ResConfig';
import { EngineUtil, LayerType, UIPanel } from '#src/ui';
import { PopUpTestViewUI } from '#src/ui/scenes/TestViews/PopUpTestViewUI';

export class PopUpPage extends UIPanel<PopUpTestViewUI> {
  static readonly _name = 'PopUpPage';
  static readonly ress = ['Scenes/TestViews/PopUpTestView.scene', ResConfig.engineUIRes.atlas.common1];

  override layerType = LayerType.PopUpUILayer;

  override afterInit(): void {
    this.ui = new PopUpTestViewUI();
    const close = () => this.onHide();
    this.ui.popView.getComponent(PopUpWindowComp)!.closeCb = close;
    EngineUtil.bindClickEvent(this.ui.sure, close);
  }
}
