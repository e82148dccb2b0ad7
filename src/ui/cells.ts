import { type DisplayNode, type List, NodeEvent, type NodePointerEvent } from '#engine';
import { type ChildrenOf, childrenOf } from './children';
import { press, setKey, tapped } from './sameItem';

/** Called with the item that was pressed, even if a push has moved it since. */
type Tap<Item> = (item: Item, index: number, event: NodePointerEvent) => unknown;

export interface CellHandlers<Children, Item> {
  readonly draw?: (cell: Children, item: Item, index: number) => void;
  /** Called for a tap anywhere on a cell, including its buttons. */
  readonly tap?: Tap<Item>;
  /** Tap handlers for a cell's children, by child name. */
  readonly buttons?: { readonly [Name in keyof NoInfer<Children>]?: Tap<Item> };
  /** What makes an item the same after an update, such as a player's id. By default, all its ids. */
  readonly key?: (item: Item) => unknown;
}

/** What a tap on a button does with the item that its cell currently shows. */
interface Action {
  readonly item: unknown;
  run(event: NodePointerEvent): void;
}

const actions = new WeakMap<DisplayNode, Action>();

function setAction(button: DisplayNode, action: Action): void {
  if (!actions.has(button)) {
    button.on(NodeEvent.DOWN, null, () => press(button, actions.get(button)?.item));
    button.on(NodeEvent.CLICK, null, (event: NodePointerEvent) => actions.get(button)?.run(event));
  }
  actions.set(button, action);
}

/**
 * Draws the cells of a list and listens to their taps. `Item` is the type of what the list's `array` gets. Calling it
 * again replaces the handlers, so a list inside a cell can be set up in that cell's `draw`.
 */
export function cellsOf<Cell extends DisplayNode, Item>(
  list: List & { readonly $cell: Cell },
  { draw, tap, buttons, key }: CellHandlers<ChildrenOf<Cell>, Item>,
): void {
  if (key) setKey(list, key);
  const itemAt = (index: number): Item => list.getItem(index) as Item;
  const run = (act: Tap<Item>, node: DisplayNode | undefined, shown: number, event: NodePointerEvent): void => {
    const index = tapped(list, node, shown);
    if (index >= 0 && index < list.array.length) act(itemAt(index), index, event);
  };
  if (draw || buttons) {
    const taps = Object.entries(buttons ?? {}) as [keyof ChildrenOf<Cell>, Tap<Item> | undefined][];
    list.renderHandler = (node: Cell, index: number) => {
      const [cell, item] = [childrenOf(node), itemAt(index)];
      for (const [name, act] of taps) {
        const button = cell[name] as DisplayNode | undefined;
        if (button && act) setAction(button, { item, run: (event) => run(act, button, index, event) });
      }
      draw?.(cell, item, index);
    };
  }
  if (!tap) return;
  list.mouseHandler = (event: NodePointerEvent, index: number) => {
    const { kind, currentTarget: cell } = event;
    if (kind === NodeEvent.DOWN && cell) press(cell, itemAt(index));
    if (kind === NodeEvent.CLICK) run(tap, cell, index, event);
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
