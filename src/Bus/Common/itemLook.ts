import { rareFrameSrc } from '#src/config/quality';
import { FormatUtil } from '#src/framework/util/FormatUtil';

/** Data for an item cell. The fields are bound to the children with the same names. */
export interface ItemLook {
  readonly frame: string;
  readonly icon: string;
  readonly num: string;
}

/** A count of 1 is not displayed. */
export function itemLook(itemId: number, count = 1): ItemLook {
  const row = m.st.GetItemData(itemId);
  return {
    frame: rareFrameSrc[row?.rare || 1] ?? '',
    icon: row?.src ?? '',
    num: count > 1 ? FormatUtil.numTranfer(count) : '',
  };
}
