import type { Pair } from '#src/config/rows/Row';
import { GameUtil } from '#src/framework/game/GameUtil';
import { EngineUtil } from '#src/ui/EngineUtil';
import { BaseItemUI as BaseItemScene } from '#src/ui/scenes/Bag/BaseItemUI';
import { countText, frameOf } from '../goodsLook';

/** An item with its count. Tapping it shows the item's details. */
export class BaseItemUI extends BaseItemScene {
  private itemId!: number;

  protected override createChildren(): void {
    super.createChildren();
    this.itemId = 0;
    EngineUtil.bindClickEvent(this, () => this.itemId && GameUtil.openItemsTip(this.itemId));
  }

  updateById(itemId: number, count: number): void {
    this.itemId = itemId;
    const item = m.st.GetItemData(itemId);
    const text = countText(count);
    this.img_icon.skin = item?.src ?? '';
    this.img_rare.skin = frameOf(item?.rare);
    this.txt_num.text = text;
    this.img_numBg.visible = text !== '';
  }

  updateByArr([itemId, count]: Pair): void {
    this.updateById(itemId, count);
  }

  /** Defaults to the data source that the list assigned to the cell. */
  updateByDataSource(pair = this.dataSource as Pair): void {
    this.updateByArr(pair);
  }
}
