/*
 * Shows the goods of one product in a pop-up and requests the recharge when the buy button is
 * tapped. The product arrives through onUpdateUI, which must have run with one before the button
 * can work. What is listed depends on whether this would be the player's first purchase of it.
 */
import type { PopUpWindowComp } from '#src/Bus/Common/PopUpWindowComp';
import { popUpOf } from '#src/Bus/Common/popUpOf';
import { drawNamedItem, showCentred } from '#src/Bus/Shop/itemCells';
import { ResConfig } from '#src/config/ResConfig';
import type { Pair } from '#src/config/rows/Row';
import { cellsOf } from '#src/ui/cells';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { RechargeTipUI } from '#src/ui/scenes/shop/RechargeTipUI';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';

type Product = Tables['cfg_recharge'];

const DIAMOND = 1;

/** Returns the goods and diamonds that a product gives this player. */
export function gainsOf(product: Product): Pair[] {
  const { id, type, gain = 0, first, first_item, gift = [], rebate = 0 } = product;
  const isFirst = m.recharge.cache.isFirst(type, id);
  // The first-purchase bonus replaces the rebate and isn't added to it. If `first` is missing or
  // 0, the rebate counts even for a first purchase.
  const bonus = (isFirst && first) || rebate;
  const items = (isFirst && first_item) || gift;
  // Bonus and gain form a single entry: a gain of 60 with a bonus of 30 is listed as 90 diamonds.
  return bonus ? [[DIAMOND, bonus + gain], ...items] : [...items];
}

/** Shows what a product gives and starts the purchase. */
export class ReChargeTip extends UIPanel<RechargeTipUI> {
  static readonly _name = 'ReChargeTip';
  static readonly ress = [...RechargeTipUI.ress, ResConfig.engineUIRes.atlas.shop];
  override layerType = LayerType.PopUpUILayer;
  override labelType = LabelType.Dynamic;

  declare private product: Product;
  declare private frame: PopUpWindowComp;

  override afterInit(): void {
    this.ui = new RechargeTipUI();
    this.frame = popUpOf(this.ui.popView, () => this.onHide());
    cellsOf(this.ui.list_items, { draw: drawNamedItem });
    EngineUtil.bindClickEvent(this.ui.btn_buy, () => {
      m.recharge.proxy.reqRecharge(this.product.id);
      this.onHide();
    });
  }

  /**
   * A redraw without an argument keeps the product shown last.
   */
  override onUpdateUI(product = this.product): void {
    this.product = product;
    this.frame.updateTitle(`${product.charge_count / 100}元`);
    showCentred(this.ui.list_items, gainsOf(product));
  }
}
