import type { DisplayNode, List } from '#engine';
import { BaseItemUI } from '#src/Bus/Bag/UI/BaseItemUI';
import type { Pair } from '#src/config/rows/Row';
import { showText } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';

const MOST = 5;
const PITCH = 122;

/** An item that tells about itself when tapped. */
export function drawItem(cell: DisplayNode, item: Pair): void {
  const node = cell.getChildByName('item') ?? cell;
  if (node instanceof BaseItemUI) node.updateByArr(item);
}

/** With its name below. */
export function drawNamedItem(cell: DisplayNode, item: Pair): void {
  drawItem(cell, item);
  showText(cell, 'name', m.st.GetItemData(item[0])?.name ?? '');
}

/** A few items stand in the middle of their list's place. */
export function showCentred(list: List, items: readonly Pair[]): void {
  EngineUtil.resetListWidth(items.length, list, MOST, PITCH);
  list.array = items;
}
