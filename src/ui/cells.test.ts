/*
 * Checks how list cells expose their named children and how taps find their item when the list
 * changes between press and release. `makeList` builds a bare list, and `showPeople` puts one on
 * the stage with recording handlers, so that simulated pointer presses can reach it. Items are
 * matched by their ids, not by row or object identity.
 */
import { expect, test, vi } from 'vitest';
import { type Box, buildNode, type Label, NodeEvent, type SceneFile, set, stage } from '#engine';
import { cellsOf } from './cells';
import { type CellList, childrenOf } from './children';
import { showInPlace } from './sameItem';

const node = (type: SceneFile['type'], name: string, ...children: SceneFile[]): SceneFile => ({
  type,
  props: { name, width: 100, height: 20 },
  children,
});

/**
 * The name `title` occurs twice: inside `buy`, which comes first, and directly in the cell. A
 * lookup that simply took the first match would return the wrong one. The cast tells the compiler
 * which children exist.
 */
function makeList() {
  const itemRender = node(
    'box',
    '',
    node('box', 'buy', node('label', 'title'), node('label', 'price')),
    node('label', 'title'),
  );
  return buildNode({ type: 'list', props: { itemRender } }) as CellList<{ buy: Box; title: Label; price: Label }>;
}

test('a cell gives access to its named nodes at any depth, and to the shallowest one if a name repeats', () => {
  const list = makeList();
  cellsOf(list, {
    draw: (cell, price: number) => {
      cell.price.text = String(price);
      // @ts-expect-error A misspelt child does not compile.
      expect(cell.prise).toBeUndefined();
    },
  });
  list.array = [7];
  const cell = childrenOf(list.getCell(0)!);
  expect(cell.price.text).toBe('7');
  expect(cell.title.parent).toBe(cell.node);
});

test('a button calls only the latest handler, once, with the item that its cell shows now', () => {
  const list = makeList();
  const buy = vi.fn();
  // The same list is set up three times and its second row is redrawn with a new item each time.
  // One click must still give one call, carrying the last handler's `item` and the item now shown.
  for (const item of ['a', 'b', 'c']) {
    cellsOf(list, { buttons: { buy: (shown: string, index) => buy(item, shown, index) } });
    list.array = ['first', item];
    expect(list.cells).toHaveLength(2);
  }
  childrenOf(list.getCell(1)!).buy.event(NodeEvent.CLICK);
  expect(buy.mock.calls).toEqual([['c', 'c', 1]]);
});

/** A list of people on the stage, with the items that taps have reached. */
function showPeople(...people: readonly string[]) {
  const list = stage.addChild(makeList());
  const [buy, tap] = [vi.fn(), vi.fn()];
  cellsOf(list, {
    draw: (cell, { name }: { role_id: number; name: string }) => set(cell.title, { text: name }),
    buttons: { buy: ({ name }) => buy(name) },
    tap: ({ name }) => tap(name),
  });
  // The id is the code of the first letter, so `bob` and `bobby` are the same person with a
  // changed name, while the item objects are new at each call.
  const show = (...names: readonly string[]) =>
    showInPlace(
      list,
      names.map((name) => ({ role_id: name.charCodeAt(0), name })),
    );
  show(...people);
  const rows = () => list.array.map((_, index) => childrenOf(list.getCell(index)!).title.text);
  // Returns the names received by `buy` and by `tap`, in that order, and empties both records, so
  // each check sees only its own taps.
  return { list, show, rows, taps: () => [buy, tap].map(({ mock }) => mock.calls.splice(0).flat()) };
}

test('a tap is for the person who was pressed, wherever he has moved, and for nobody if he has left', () => {
  const { list, taps } = showPeople('ann', 'bob', 'cat');
  const tapWhile = (...names: readonly string[]) => {
    const { pointer } = stage;
    expect(list.cells).toHaveLength(3);
    // Cells are 20 high, so y = 30 lies in the second row, and x = 50 lies on its `buy` button.
    // The array is replaced before the release at the same point.
    pointer.press(50, 30);
    list.array = names.map((name) => ({ role_id: name.charCodeAt(0), name }));
    expect(list.cells).toHaveLength(3);
    pointer.release(50, 30);
    return taps();
  };
  // Bob is pressed in row 2 and has moved to row 1 by the release. Both handlers receive his new
  // item, not Ann's, who now lies under the pointer.
  expect(tapWhile('bobby', 'ann', 'cat')).toEqual([['bobby'], ['bobby']]);
  // The list now starts as bobby, ann, cat, so this press is on Ann. She is missing from the new
  // items, and neither handler runs.
  expect(tapWhile('cat', 'dan', 'eve')).toEqual([[], []]);
  list.destroy();
});

test('rows keep their places until the list is shown anew', () => {
  const { list, show, rows } = showPeople('ann', 'bob', 'cat');
  // Ann, Bob and Cat keep rows 1 to 3, with Bob's row taking his new item, and the newcomer Dan
  // goes to the end despite being passed first.
  show('dan', 'cat', 'bobby', 'ann');
  expect(rows()).toEqual(['ann', 'bobby', 'cat', 'dan']);
  // Taking the list off the stage and adding it back counts as showing it anew, so the next order
  // is used as given.
  stage.addChild(list.removeSelf());
  show('dan', 'cat', 'ann');
  expect(rows()).toEqual(['dan', 'cat', 'ann']);
  list.destroy();
});

test('a tap is for what was pressed, also where only a part of the item has an id', () => {
  const list = stage.addChild(makeList());
  const buy = vi.fn();
  cellsOf(list, { buttons: { buy: ({ hero }: { hero: { h_id: number } }) => buy(hero.h_id) } });
  const show = (...heroes: readonly number[]) => {
    // The id sits one level down, in `hero`, and the price is equal everywhere, so only `h_id` can
    // tell the items apart.
    list.array = heroes.map((h_id) => ({ hero: { h_id }, price: 9 }));
    expect(list.cells).toHaveLength(heroes.length);
  };
  show(1, 2, 3);
  stage.pointer.press(50, 30);
  // Hero 2 moves from the second row to the first, and hero 3 takes the place under the pointer.
  // The release must still buy hero 2.
  show(2, 3);
  stage.pointer.release(50, 30);
  expect(buy.mock.calls).toEqual([[2]]);
  list.destroy();
});
