/*
 * Checks the layout of two kinds of list and the drawing of a progress bar by exact positions and
 * widths. `openList` and `makeBar` build the objects with round sizes, so that each expected
 * number can be worked out by hand. The stage is emptied before each test, and time moves for the
 * animated parts only when a test calls `frame`.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { Box, DisplayNode, Image, List, stage } from '#engine';
import { frame } from '#src/ui/testUi';
import { ComboList } from './ComboList';
import { EProgressBarRuntime } from './EProgressBarRuntime';
import { ReverseListRuntime } from './ReverseListRuntime';

/**
 * A fixed size of 100 makes the row at index n start at n times 100 as long as no box is open.
 */
class Cell extends Box {
  constructor() {
    super();
    this.size(100, 100);
  }
}

const places = (list: List, axis: 'x' | 'y') => list.cells.map((cell) => cell[axis]);
/**
 * A timer fires after the promise callbacks that are already due, so an answer of `judgeFunc` has
 * taken effect by then, whether it came as a promise or not.
 */
const settle = () => new Promise((done) => setTimeout(done));

beforeEach(() => stage.removeChildren());

function openList(judgeFunc?: (index: number) => boolean | Promise<boolean>) {
  const old = stage.addChild(new List<number>());
  old.size(100, 400);
  old.itemRender = Cell;
  const list = new ComboList<number>();
  // The size and the cell class are set on the plain list only; the new one takes them over along
  // with its place.
  list.copyAndReplace(old);
  list.selectEnable = true;
  list.space = -10;
  list.judgeFunc = judgeFunc ?? null;
  list.combox = new DisplayNode().size(100, 300);
  list.array = [0, 1, 2, 3, 4, 5, 6, 7];
  frame();
  return { list, box: list.combox, tap: (index: number) => list.getCell(index)!.event('click', { kind: 'click' }) };
}

test('a tap opens the box below the row, and a second one closes it', async () => {
  const { list, box, tap } = openList(() => Promise.resolve(true));
  expect([list.scrollBar?.max, box.parent]).toEqual([400, null]);
  tap(2);
  await settle();
  // Row 2 ends at 300 and `space` pulls the box up by 10, to 290. The rows below move by the box's
  // full height of 300, so row 3 goes from 300 to 600.
  expect([list.selectedIndex, box.y, places(list, 'y').slice(0, 5)]).toEqual([2, 290, [0, 100, 200, 600, 700]]);
  // Eight rows make 800, less the visible 400 gives 400 to scroll; the open box adds its 300.
  expect(list.scrollBar?.max).toBe(700);
  tap(2);
  await settle();
  expect([list.selectedIndex, box.parent, list.scrollBar?.max]).toEqual([-1, null, 400]);
});

test('the box can cover its own row', () => {
  const { list, box } = openList();
  list.isFont = true;
  list.forceSelect(2);
  // The box now starts at its row's own top, 200 less 10. Row 2 itself moves down by 300 as well,
  // to 500.
  expect([box.y, places(list, 'y').slice(0, 4)]).toEqual([190, [0, 100, 500, 600]]);
});

test('the first visible row follows the scroll position around the open box', () => {
  const { list } = openList();
  list.forceSelect(2);
  frame(300);
  const bar = list.scrollBar!;
  const shown = (value: number) => {
    bar.value = value;
    return list.startIndex;
  };
  // Row 2 starts at 200 and row 3 only at 600, so the position 500, in the middle of the box,
  // still counts as row 2.
  expect([150, 295, 500, 600, 700].map(shown)).toEqual([1, 2, 2, 3, 4]);
});

test('a tap selects nothing unless judgeFunc allows it, and a shorter list moves the selection', async () => {
  // Without a `judgeFunc` a tap is refused just as with one that returns false, while
  // `forceSelect` below needs no permission.
  for (const judge of [undefined, () => false]) {
    const { list, tap } = openList(judge);
    tap(1);
    await settle();
    expect(list.selectedIndex).toBe(-1);
  }
  const { list } = openList();
  list.forceSelect(6);
  list.array = [0, 1];
  // Index 6 no longer exists, so the selection falls back to the last row, 1.
  expect(list.selectedIndex).toBe(1);
});

test('a reversed list runs from right to left', () => {
  const list = stage.addChild(new ReverseListRuntime<number>());
  list.itemRender = Cell;
  list.init();
  list.array = [0, 1, 2];
  expect(places(list, 'x')).toEqual([200, 100, 0]);
  expect(list.getOneCell()?.width).toBe(100);
});

/**
 * Leaving out names gives a bar that lacks those nodes. The images are 200 wide, which is the
 * width of a full bar.
 */
function makeBar(names = ['bar2', 'bar', 'buf_bar', 'hpLen']) {
  const root = stage.addChild(new EProgressBarRuntime());
  const parts = names.map((name) => root.addChild(Object.assign(new Image(), { name, skin: 'red' }).size(200, 20)));
  const part = (name: string) => parts[names.indexOf(name)]!;
  return { root, part };
}

test('a bar with layers changes its skins when the value falls to the next layer', () => {
  const { root, part } = makeBar();
  root.init(1, ['a', 'b', 'c'], 3);
  const [bar, bar2] = [part('bar'), part('bar2')];
  const state = (value: number) => {
    root.setPer(value);
    return [Math.round(bar.width), bar.skin, bar2.visible && bar2.skin];
  };
  // Each layer is a third of the value. 0.9 is 2.7 layers, so the top one is drawn at 0.7 of 200,
  // which is 140; 0.6 is 1.8 layers, which gives 160 in the next skin. `bar2` shows the layer
  // beneath and is hidden on the last one.
  expect([1, 0.9, 0.6, 0.2, 0.9].map(state)).toEqual([
    [200, 'a', 'b'],
    [140, 'a', 'b'],
    [160, 'b', 'c'],
    [140, 'c', false],
    [140, 'c', 'a'],
  ]);
});

// 0.31 of three layers is 0.93 of the lowest one, which is above nine tenths and so fills the bar.
test.each([0.99, 0.65, 0.33, 0.31])('the highest tenth of a layer is drawn full, at %d of three layers', (value) => {
  const { root, part } = makeBar();
  root.init(1, ['a', 'b', 'c'], 3);
  root.setPer(value);
  expect(part('bar').width).toBe(200);
});

test('a bar jumps to its value, also to the first one, and its shadow follows', () => {
  const { root, part } = makeBar(['bar', 'buf_bar', 'hpLen']);
  root.init(0.5);
  // The bar is at half its width at once, while the shadow starts full and gets there only as time
  // passes.
  expect([part('bar').width, part('buf_bar').width]).toEqual([100, 200]);
  frame(1000);
  expect(part('buf_bar').width).toBe(100);
  // A value that is not a number leaves the bar as it was.
  root.setPer(Number.NaN);
  expect(part('bar').width).toBe(100);
});

test('a bar without its required nodes logs an error', () => {
  const error = vi.spyOn(ELog, 'e');
  // Each call lacks one node that its arguments require: `hpLen` in any case, `bar2` for two
  // layers, and the mask within `bar` for the effect. `init` logs this and returns instead of
  // throwing.
  expect(makeBar(['bar', 'buf_bar']).root.init()).toBeUndefined();
  expect(makeBar(['bar', 'buf_bar', 'hpLen']).root.init(1, null, 2)).toBeUndefined();
  expect(makeBar().root.init(1, null, 1, true)).toBeUndefined();
  expect(error.mock.calls).toEqual([
    ['[进度条组件]进度条规范的节点不存在: bar 或 buf_bar 或 hpLen'],
    ['[进度条组件]进度条条规范的节点不存在: bar2'],
    ['[进度条组件]带特效进度条规范的节点不存在: bar/mask '],
  ]);
  error.mockRestore();
});
