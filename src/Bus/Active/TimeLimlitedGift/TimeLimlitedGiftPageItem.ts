/*
 * Draws one page cell, with the icon of the pack's first item and a mark on the selected page.
 */
import { TimeLimlitedGiftViewItemUI } from '#src/ui/scenes/Active/TimeLimlitedGiftViewItemUI';
import type { GiftPageCell } from '../GiftPages';

/** One of several packs that are on sale together. */
export class TimeLimlitedGiftPageItem extends TimeLimlitedGiftViewItemUI implements GiftPageCell<number> {
  private index!: number;

  setData(packId: number, index: number, selectedIndex: number): void {
    this.index = index;
    // A pack without a row or without contents falls back to item 0.
    const [[item] = [0]] = m.st.getTimeLimlitedGift(packId)?.gift_content ?? [];
    this.img_icon.skin = m.st.GetItemData(item)?.src ?? '';
    this.setSelectedIndex(selectedIndex);
  }

  setSelectedIndex(index: number): void {
    // Relies on `setData` having stored the index first.
    this.img_select.visible = index === this.index;
  }
}
