import type { Pt_ItemList } from '#src/proto';
import { NatureShopRenderUI } from '#src/ui/scenes/Nature/NatureShopRenderUI';
import { showSlot } from './showSlot';

/** One of the shop's goods. */
export class NatureShopRender extends NatureShopRenderUI {
  show(slot: Pt_ItemList): void {
    showSlot(this, slot);
  }
}
