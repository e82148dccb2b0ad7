import { type DisplayNode, type List, NodeEvent, type NodePointerEvent } from '#engine';
import { type ChildrenOf, childrenOf } from './children';

type Tap<Item> = (item: Item, index: number, event: NodePointerEvent) => unknown;

export interface CellHandlers<Children, Item> {
  readonly draw?: (cell: Children, item: Item, index: number) => void;
  /** Called for a tap anywhere on a cell, including its buttons. */
  readonly tap?: Tap<Item>;
  /** Tap handlers for a cell's children, by child name. */
  readonly buttons?: { readonly [Name in keyof NoInfer<Children>]?: Tap<Item> };
}

/** Each button's tap handler for the item that its cell currently shows. */
const actions = new WeakMap<DisplayNode, (event: NodePointerEvent) => unknown>();

function setAction(button: DisplayNode, action: (event: NodePointerEvent) => unknown): void {
  if (!actions.has(button)) button.on(NodeEvent.CLICK, null, (event: NodePointerEvent) => actions.get(button)?.(event));
  actions.set(button, action);
}

/**
 * Draws the cells of a list and listens to their taps. `Item` is the type of what the list's `array` gets. Calling it
 * again replaces the handlers, so a list inside a cell can be set up in that cell's `draw`.
 */
export function cellsOf<Cell extends DisplayNode, Item>(
  list: List & { readonly $cell: Cell },
  { draw, tap, buttons }: CellHandlers<ChildrenOf<Cell>, Item>,
): void {
  const itemAt = (index: number): Item => list.getItem(index) as Item;
  if (draw || buttons) {
    const taps = Object.entries(buttons ?? {}) as [keyof ChildrenOf<Cell>, Tap<Item> | undefined][];
    list.renderHandler = (node: Cell, index: number) => {
      const [cell, item] = [childrenOf(node), itemAt(index)];
      for (const [name, press] of taps) {
        const button = cell[name] as DisplayNode | undefined;
        if (button && press) setAction(button, (event) => press(item, index, event));
      }
      draw?.(cell, item, index);
    };
  }
  if (!tap) return;
  list.mouseHandler = (event: NodePointerEvent, index: number) => {
    if (event.kind === NodeEvent.CLICK && index < list.array.length) tap(itemAt(index), index, event);
  };
}

type HasAll<Item, Name> = [Name] extends [keyof Item] ? unknown : { missingField: Exclude<Name, keyof Item> };

/**
 * Shows items whose fields fill the cell's children of the same name. The list does that by itself; naming the `fields`
 * lets the compiler check that both the cell and the items have them.
 */
export function showRecords<Cell extends DisplayNode, Name extends keyof ChildrenOf<Cell>, Item>(
  list: List & { readonly $cell: Cell },
  _fields: readonly Name[],
  items: readonly Item[] & HasAll<Item, Name>,
): void {
  list.array = items;
}
