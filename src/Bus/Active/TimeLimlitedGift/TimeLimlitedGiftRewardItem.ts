/*
 * Draws an item's frame, icon and count, and remembers the item for taps.
 */
import { itemLook } from '#src/Bus/Common/itemLook';
import type { Pair } from '#src/config/rows/Row';
import { GameUtil } from '#src/framework/game/GameUtil';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import { EngineUtil } from '#src/ui/EngineUtil';
import { TimeLimlitedGiftRewardItemUI } from '#src/ui/scenes/Active/TimeLimlitedGiftRewardItemUI';

/** An item in a pack. Tapping it shows the item's details. */
export class TimeLimlitedGiftRewardItem extends TimeLimlitedGiftRewardItemUI {
  /**
   * `declare` emits no field, so a value set while the base constructor runs is not overwritten.
   */
  declare private item: number | undefined;

  protected override createChildren(): void {
    super.createChildren();
    // Bound once; it reads the item at the time of the tap, so a reused cell opens what it last
    // drew.
    EngineUtil.bindClickEvent(this.img_frame, () => this.item && void GameUtil.openItemsTip(this.item));
  }

  setData([item, count]: Pair): void {
    this.item = item;
    const { frame, icon } = itemLook(item);
    this.img_frame.skin = frame;
    this.img_icon.skin = icon;
    this.txt_num.text = `x${FormatUtil.numTranfer(count)}`;
  }
}
