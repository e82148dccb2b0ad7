import { set } from '#engine';
import { UEConst } from '../effects/UEConst';
import { LayerType } from '../layers/LayerType';
import { WaitChangeViewUI } from '../scenes/loading/WaitChangeViewUI';
import { UIPanel } from '../view/UIPanel';

/** Covers the screen and blocks all clicks while the scene or map changes. */
export class WaitChangeUIView extends UIPanel<WaitChangeViewUI> {
  static readonly _name = 'WaitChangeUIView';
  static readonly ress = WaitChangeViewUI.ress;

  override layerType = LayerType.MaskUILayer;
  private originAlpha = 1;

  override afterInit(): void {
    this.ui = new WaitChangeViewUI();
    this.originAlpha = this.ui.bg.alpha;
  }

  override onShow(): void {
    // The box stays in the middle of the screen, however tall that is.
    const { main_box } = this.ui;
    m.ueMgr.show(UEConst.UE_LOADING, main_box, {
      x: Math.floor(main_box.width / 2),
      y: Math.floor(main_box.height / 2),
    });
    super.onShow();
  }

  /** An empty `content` keeps the current text. Without `alpha`, the background gets its original alpha. */
  override onUpdateUI(data?: { readonly content?: string; readonly alpha?: number }): void {
    if (!data) return;
    if (data.content) this.ui.waiting_content.text = data.content;
    this.ui.bg.alpha = data.alpha ?? this.originAlpha;
  }

  override onHide(): void {
    m.ueMgr.hide(UEConst.UE_LOADING, this.ui.main_box);
    // The next wait may have no text of its own.
    this.ui.waiting_content.text = '';
    super.onHide();
  }

  override layout(): void {
    super.layout();
    set(this.ui.bg, { left: 0, right: 0, centerX: undefined });
  }
}
