/*
 * A popup that lists the items of one gift row. The nodes and handlers are set up once in
 * afterInit, and each update only fills the list again.
 */
import { popUpOf } from '#src/Bus/Common/popUpOf';
import { drawNamedItem, showCentred } from '#src/Bus/Shop/itemCells';
import { cellsOf } from '#src/ui/cells';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { ExtraGiftTipUI } from '#src/ui/scenes/shop/ExtraGiftTipUI';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';

/** Shows the bonus gift for buying a whole grid of packs. */
export class ExtraGiftTip extends UIPanel<ExtraGiftTipUI> {
  static readonly _name = 'ExtraGiftTip';
  static readonly ress = ExtraGiftTipUI.ress;
  override layerType = LayerType.PopUpUILayer;
  override labelType = LabelType.Dynamic;

  override afterInit(): void {
    this.ui = new ExtraGiftTipUI();
    popUpOf(this.ui.popView, () => this.onHide());
    EngineUtil.bindClickEvent(this.ui.btn_ok, this.onHide, this);
    cellsOf(this.ui.list_items, { draw: drawNamedItem });
  }

  /**
   * Opened without a row, or with a row that has no items, it shows an empty list.
   */
  override onUpdateUI({ item = [] }: Partial<Tables['cfg_marketGift']> = {}): void {
    showCentred(this.ui.list_items, item);
  }
}
