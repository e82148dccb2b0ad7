import { BagPopType } from '#src/Bus/Bag/bagTypes';
import { rareFrameSrc } from '#src/config/quality';

/** An item's icon and quality frame. */
export interface GoodsLook {
  readonly tab_id: number;
  readonly skin: string;
  readonly frame: string;
}

/** Returns undefined for an item that is not in the tables. */
export function goodsLook(itemId: number): GoodsLook | undefined {
  const row = m.st.GetItemData(itemId);
  return row && { tab_id: itemId, skin: row.src ?? '', frame: rareFrameSrc[row.rare || 1] ?? '' };
}

export const showGoods = ({ tab_id }: GoodsLook): void =>
  void m.bag_m.setCurBagPopData(null, tab_id, BagPopType.datailsPop, false);
