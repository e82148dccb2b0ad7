import type { Label, List } from '#engine';
import type { BaseItemUI } from '#src/Bus/Bag/UI/BaseItemUI';
import type { Pair } from '#src/config/rows/Row';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import { EngineUtil } from '#src/ui/EngineUtil';

interface ItemCell {
  readonly item: BaseItemUI;
}

const MOST = 5;
const PITCH = 122;

/** Draws an item that opens its tip when tapped. */
export function drawItem(cell: ItemCell, item: Pair): void {
  cell.item.updateByArr(item);
}

/** Draws an item of a gift with its count, such as "x5". */
export function drawGift(cell: ItemCell, item: Pair): void {
  drawItem(cell, item);
  cell.item.txt_num.text = `x${FormatUtil.numTranfer(item[1])}`;
  cell.item.img_numBg.visible = true;
}

/** Draws an item of a gift with its name below it. */
export function drawNamedItem(cell: ItemCell & { readonly name: Label }, item: Pair): void {
  drawGift(cell, item);
  cell.name.text = m.st.GetItemData(item[0])?.name ?? '';
}

/** Fills a list and centres it if it has only a few items. */
export function showCentred(list: List, items: readonly Pair[]): void {
  EngineUtil.resetListWidth(items.length, list, MOST, PITCH);
  list.array = items;
}
