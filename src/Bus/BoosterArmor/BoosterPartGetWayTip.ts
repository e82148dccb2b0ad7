/*
 * Shows a popup of ways to get parts; the code here just builds its layout and makes it closable.
 */
import { popUpOf } from '#src/Bus/Common/popUpOf';
import { LayerType } from '#src/ui/layers/LayerType';
import { BoosterPartGetWayTipUI } from '#src/ui/scenes/BoosterArmor/BoosterPartGetWayTipUI';
import { UIPanel } from '#src/ui/view/UIPanel';

declare global {
  interface Views {
    BoosterPartGetWayTip: BoosterPartGetWayTip;
  }
}

/** Lists where parts can be obtained. */
export class BoosterPartGetWayTip extends UIPanel<BoosterPartGetWayTipUI> {
  static readonly _name = 'BoosterPartGetWayTip';
  static readonly ress = BoosterPartGetWayTipUI.ress;
  override layerType = LayerType.PopUpUILayer;

  override afterInit(): void {
    this.ui = new BoosterPartGetWayTipUI();
    // Passes the popup's box and the handler that hides it to the shared popup setup.
    popUpOf(this.ui.main_box, () => this.onHide());
  }
}
