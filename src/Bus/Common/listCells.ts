import { Button, type DisplayNode, type List, NodeEvent, type NodePointerEvent, set } from '#engine';

/** Draws the cells of a list and hears their taps. The type of the items is the one that the list's `array` gets. */
export function untypedCellsOf<Item>(
  list: List,
  on: { readonly draw?: (cell: DisplayNode, item: Item) => void; readonly tap?: (item: Item, index: number) => void },
): void {
  const { draw, tap } = on;
  if (draw) list.renderHandler = (cell: DisplayNode, index: number) => draw(cell, list.getItem(index) as Item);
  if (!tap) return;
  list.mouseHandler = ({ kind }: NodePointerEvent, index: number) => {
    if (kind === NodeEvent.CLICK && index < list.array.length) tap(list.getItem(index) as Item, index);
  };
}

/** A button within a cell, which the list gives to one item after the other. */
export function onCellButton(cell: DisplayNode, name: string, press: () => void): void {
  cell.getChildByName(name)?.offAll(NodeEvent.CLICK).on(NodeEvent.CLICK, null, press);
}

/** Gives the cell's button "btn" its text and picture. */
export function drawButton(cell: DisplayNode, label: string, skin: string): void {
  const button = cell.getChildByName('btn');
  if (button instanceof Button) set(button, { label, skin });
}
