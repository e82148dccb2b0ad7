import type { Image, Label } from '#engine';
import { itemLook } from '#src/Bus/Common/itemLook';

const EMPTY = { frame: 'uiRes/common2/ty_lab_quality.png', icon: '', num: '' };

/** Draws an item into a cell; without one the cell is empty. */
export function drawItemLook(cell: { frame: Image; icon: Image; num: Label }, itemId?: number, count?: number): void {
  const { frame, icon, num } = itemId ? itemLook(itemId, count) : EMPTY;
  cell.frame.skin = frame;
  cell.icon.skin = icon;
  cell.num.text = num;
}
