/*
 * Hands the slot and its own inherited controls to `showSlot`, which does the filling.
 */
import type { Pt_ItemList } from '#src/proto';
import { PureWaterShopRenderUI } from '#src/ui/scenes/pureWaterShop/PureWaterShopRenderUI';
import { showSlot } from './showSlot';

export class PureWaterShopRender extends PureWaterShopRenderUI {
  show(slot: Pt_ItemList): void {
    showSlot(this, slot);
  }
}
