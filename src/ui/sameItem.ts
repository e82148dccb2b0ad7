import { type DisplayNode, type List, NodeEvent } from '#engine';
import { catchTapsOn } from './layers/strayTaps';

type KeyOf = (item: never) => unknown;

const keys = new WeakMap<object, KeyOf>();
/** The keys of the rows that a list on the stage shows in lasting places, in their order. */
const places = new WeakMap<object, readonly unknown[]>();

const isId = (field: string): boolean => /id$/i.test(field);
const isRecord = (value: unknown): value is object =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

const idsIn = (record: object): string[] =>
  Object.entries(record).flatMap(([field, value]) =>
    isId(field) && typeof value !== 'object' ? `${field}:${value}` : [],
  );

/**
 * Without a key of its own, an item stays the same as long as all its ids do, or those of what it holds, such as a hero
 * and an offer.
 */
function idsOf(item: unknown): unknown {
  if (typeof item !== 'object' || item === null) return item;
  const own = idsIn(item);
  return (own.length > 0 ? own : Object.values(item).filter(isRecord).flatMap(idsIn)).join();
}

export function setKey(list: List, key: KeyOf): void {
  keys.set(list, key);
}

/** Returns what makes an item of the list the same after an update. */
export const keyIn = (list: List, item: unknown): unknown => (keys.get(list) ?? idsOf)(item as never);

/** What was pressed, by the cell or the button in it. */
const pressed = new WeakMap<DisplayNode, unknown>();

/** Remembers the item that a cell shows while the finger is on it. */
export const press = (node: DisplayNode, item: unknown): void => void pressed.set(node, item);

/**
 * Returns the index of the item that a tap on the node is meant for. That is the one that was pressed, even if a push has
 * moved it since, and −1 if it is gone. `shown` is the index of the item that the node shows now.
 */
export function tapped(list: List, node: DisplayNode | undefined, shown: number): number {
  if (!node || !pressed.has(node)) return shown;
  const wanted = keyIn(list, pressed.get(node));
  pressed.delete(node);
  if (keyIn(list, list.getItem(shown)) === wanted) return shown;
  return list.array.findIndex((item) => keyIn(list, item) === wanted);
}

/**
 * Shows items that others change while the player looks at them. As long as the list is on the stage, its rows keep their
 * order, only their state changes, and new ones come last. Taps are caught for a moment after a row has gone, since the
 * next one has moved under the finger. Empty slots stay at the end.
 */
export function showInPlace<Item>(list: List, items: readonly Item[]): void {
  const before = (list.displayedInStage && places.get(list)) || [];
  const placeOf = new Map(before.map((key, place) => [key, place]));
  const place = (item: Item): number =>
    item === null ? Number.MAX_SAFE_INTEGER : (placeOf.get(keyIn(list, item)) ?? before.length);
  const ordered = [...items].sort((a, b) => place(a) - place(b));
  const keys = ordered.filter((item) => item !== null).map((item) => keyIn(list, item));
  if (before.some((key, row) => keys.includes(key) && keys[row] !== key)) catchTapsOn(list);
  if (!places.has(list)) list.on(NodeEvent.UNDISPLAY, null, () => places.set(list, []));
  places.set(list, keys);
  list.array = ordered;
}
