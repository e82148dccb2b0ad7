import type { Pair } from '../../../config/rows/Row';
import { GameUtil } from '../../../framework/game/GameUtil';
import { FormatUtil } from '../../../framework/util/FormatUtil';
import { EngineUtil } from '../../../ui/EngineUtil';
import { TimeLimlitedGiftRewardItemUI } from '../../../ui/scenes/Active/TimeLimlitedGiftRewardItemUI';
import { itemLook } from '../../Common/itemLook';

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
