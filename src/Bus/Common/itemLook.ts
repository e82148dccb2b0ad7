import { rareFrameSrc } from '#src/config/quality';
import { FormatUtil } from '#src/framework/util/FormatUtil';

/** What fills a cell of an item by the names of its children. */
export interface ItemLook {
  readonly frame: string;
  readonly icon: string;
  readonly num: string;
}

/** A single item shows no count. */
export function itemLook(itemId: number, count = 1): ItemLook {
  const row = m.st.GetItemData(itemId);
  return {
    frame: rareFrameSrc[row?.rare || 1] ?? '',
    icon: row?.src ?? '',
    num: count > 1 ? FormatUtil.numTranfer(count) : '',
  };
}
