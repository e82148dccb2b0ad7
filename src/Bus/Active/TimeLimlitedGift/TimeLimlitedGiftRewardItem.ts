import { itemLook } from '#src/Bus/Common/itemLook';
import type { Pair } from '#src/config/rows/Row';
import { GameUtil } from '#src/framework/game/GameUtil';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import { EngineUtil } from '#src/ui/EngineUtil';
import { TimeLimlitedGiftRewardItemUI } from '#src/ui/scenes/Active/TimeLimlitedGiftRewardItemUI';

/** Something that a pack holds. A tap tells about it. */
export class TimeLimlitedGiftRewardItem extends TimeLimlitedGiftRewardItemUI {
  setData([item, count]: Pair): void {
    const { frame, icon } = itemLook(item);
    this.img_frame.skin = frame;
    this.img_icon.skin = icon;
    this.txt_num.text = FormatUtil.numTranfer(count);
    this.img_frame.offAll('click');
    EngineUtil.bindClickEvent(this.img_frame, () => void GameUtil.openItemsTip(item));
  }
}
