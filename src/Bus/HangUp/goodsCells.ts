import { BagPopType } from '#src/Bus/Bag/bagTypes';
import { rareFrameSrc } from '#src/config/quality';

/** An item's picture in its frame. */
export interface GoodsLook {
  readonly tab_id: number;
  readonly skin: string;
  readonly frame: string;
}

/** Nothing for items that the tables don't know. */
export function goodsLook(itemId: number): GoodsLook | undefined {
  const row = m.st.GetItemData(itemId);
  return row && { tab_id: itemId, skin: row.src ?? '', frame: rareFrameSrc[row.rare || 1] ?? '' };
}

export const showGoods = ({ tab_id }: GoodsLook): void =>
  void m.bag_m.setCurBagPopData(null, tab_id, BagPopType.datailsPop, false);
