/*
 * Passes itself to `showSlot`, which fills the controls inherited from the UI class.
 */
import type { Pt_ItemList } from '#src/proto';
import { NatureShopRenderUI } from '#src/ui/scenes/Nature/NatureShopRenderUI';
import { showSlot } from './showSlot';

export class NatureShopRender extends NatureShopRenderUI {
  show(slot: Pt_ItemList): void {
    showSlot(this, slot);
  }
}
