/*
 * Draws one day's tab: setData() stores the cell's own index, and setSelectedIndex() compares it
 * with the chosen one, so a new selection needs no new data.
 */
import { text } from '#src/Bus/Common/text';
import { LanguageId } from '#src/config/LanguageId';
import { FirstChargeGiftViewItemUI } from '#src/ui/scenes/FirstCharge/FirstChargeGiftViewItemUI';
import { colorCaption } from '#src/ui/text/skinWithCaption';
import type { GiftPageCell } from '../GiftPages';

/** The cell for one day of the first-recharge gift. */
export class FirstChargeGiftPageItem extends FirstChargeGiftViewItemUI implements GiftPageCell<number> {
  private index!: number;

  setData(_day: number, index: number, selectedIndex: number): void {
    // Stored first, because the call below compares with it.
    this.index = index;
    // The index starts at 0 and the label at day 1.
    this.txt_day.text = text(LanguageId.FIRST_CHARGE_GET_DAY, index + 1);
    this.setSelectedIndex(selectedIndex);
  }

  setSelectedIndex(index: number): void {
    this.img_select.visible = index === this.index;
    colorCaption(this.txt_day, index === this.index);
    this.txt_day.gray = index !== this.index;
  }
}
