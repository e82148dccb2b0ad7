import { expect, test, vi } from 'vitest';
import { type Box, buildNode, type Label, NodeEvent, type SceneFile } from '#engine';
import { cellsOf } from './cells';
import { type CellList, childrenOf } from './children';

const node = (type: SceneFile['type'], name: string, ...children: SceneFile[]): SceneFile => ({
  type,
  props: { name, width: 100, height: 20 },
  children,
});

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
  for (const item of ['a', 'b', 'c']) {
    cellsOf(list, { buttons: { buy: (shown: string, index) => buy(item, shown, index) } });
    list.array = ['first', item];
    expect(list.cells).toHaveLength(2);
  }
  childrenOf(list.getCell(1)!).buy.event(NodeEvent.CLICK);
  expect(buy.mock.calls).toEqual([['c', 'c', 1]]);
});
