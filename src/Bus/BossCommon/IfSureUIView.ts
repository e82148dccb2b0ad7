/*
 * Asks the player a yes-or-no question and runs a shared callback on yes. The callback is not
 * among the arguments of onUpdateUI: confirm reads m.bossCommon_m.sureFunc at the moment of the
 * tap, so it must be set by then. Cancelling only hides the popup.
 */
import { popUpOf } from '#src/Bus/Common/popUpOf';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { IfSureViewUI } from '#src/ui/scenes/BossCommon/IfSureViewUI';
import { UIPanel } from '#src/ui/view/UIPanel';

/** Asks for confirmation before an action that cannot be undone. */
export class IfSureUIView extends UIPanel<IfSureViewUI> {
  static readonly _name = 'IfSureUIView';
  static readonly ress = IfSureViewUI.ress;
  override layerType = LayerType.PopUpUILayer;

  override afterInit(): void {
    this.ui = new IfSureViewUI();
    popUpOf(this.ui.popView, () => this.onHide());
    EngineUtil.bindClickEvent(this.ui.btn_cancel, this.onHide, this);
    EngineUtil.bindClickEvent(this.ui.btn_sure, this.confirm, this);
  }

  override onUpdateUI({ title, desc }: { readonly title?: string; readonly desc?: string } = {}): void {
    // Empty strings get the default wording too, not just missing ones.
    this.ui.titleL.text = title || '提示';
    this.ui.descL.text = desc || '确定此操作？';
  }

  private confirm(): void {
    m.bossCommon_m.sureFunc();
    this.onHide();
  }
}
