import { rareFrameSrc } from '#src/config/quality';
import type { Pair } from '#src/config/rows/Row';
import { GameUtil } from '#src/framework/game/GameUtil';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import { EngineUtil } from '#src/ui/EngineUtil';
import { rewardItemUI } from '#src/ui/scenes/YueKa/rewardItemUI';

/** An item and two flags: `badge` is 1 for a VIP-only reward, `finished` is 1 if it was already given. */
export type Reward = readonly [item: Pair, badge: number, finished: number];

/** A reward of a card. A tap opens its tip. */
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
