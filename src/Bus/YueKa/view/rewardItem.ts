import { rareFrameSrc } from '#src/config/quality';
import type { Pair } from '#src/config/rows/Row';
import { GameUtil } from '#src/framework/game/GameUtil';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import { EngineUtil } from '#src/ui/EngineUtil';
import { rewardItemUI } from '#src/ui/scenes/YueKa/rewardItemUI';

/** An item with 1 where it is for VIP players only, and 1 where it was given already. */
export type Reward = readonly [item: Pair, badge: number, finished: number];

/** Something that a card gives. A tap tells about it. */
export class rewardItem extends rewardItemUI {
  private itemId!: number;

  protected override createChildren(): void {
    super.createChildren();
    this.itemId = 0;
    EngineUtil.bindClickEvent(this, () => this.itemId && void GameUtil.openItemsTip(this.itemId));
  }

  show([[itemId, count], badge, finished]: Reward): void {
    this.itemId = itemId;
    const item = m.st.GetItemData(itemId);
    this.img_icon.skin = item?.src ?? '';
    this.img_rare.skin = rareFrameSrc[item?.rare ?? 1] ?? '';
    this.txt_num.text = FormatUtil.numTranfer(count, 0, 2);
    this.img_numBg.visible = count >= 2;
    this.box_vip.visible = badge === 1;
    this.box_done.visible = finished === 1;
  }
}
