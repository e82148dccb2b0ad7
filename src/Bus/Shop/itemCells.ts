import type { Label, List } from '#engine';
import type { BaseItemUI } from '#src/Bus/Bag/UI/BaseItemUI';
import type { Pair } from '#src/config/rows/Row';
import { EngineUtil } from '#src/ui/EngineUtil';

interface ItemCell {
  readonly item: BaseItemUI;
}

const MOST = 5;
const PITCH = 122;

/** An item that tells about itself when tapped. */
export function drawItem(cell: ItemCell, item: Pair): void {
  cell.item.updateByArr(item);
}

/** With its name below. */
export function drawNamedItem(cell: ItemCell & { readonly name: Label }, item: Pair): void {
  drawItem(cell, item);
  cell.name.text = m.st.GetItemData(item[0])?.name ?? '';
}

/** A few items stand in the middle of their list's place. */
export function showCentred(list: List, items: readonly Pair[]): void {
  EngineUtil.resetListWidth(items.length, list, MOST, PITCH);
  list.array = items;
}
