/*
 * Exercises the list control on a real stage, from cell layout and recycling through selection to
 * touch scrolling. Tests build a list with `makeList`, drive it through its setters, its scroll
 * bar or the stage's pointer, and read back cell positions, titles and handler calls. Building is
 * deferred, so a test either advances a frame with `stage.update(16)` or reads a getter such as
 * `cells`, `getCell` or `scrollBar`, which builds at once. Pointer tests mostly run a frame first,
 * so that there are cells under the pointer. The stage and the variable `list` are shared.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import {
  Box,
  buildNode,
  type DisplayNode,
  Handler,
  Label,
  List,
  NodeEvent,
  type SceneFile,
  services,
  stage,
} from '#engine';

/**
 * Cells are 50 points high, and `makeList` puts 10 between them, which gives the pitch of 60
 * behind most expected positions. Tests that need other props spread this object into a copy,
 * because it is shared.
 */
const template: SceneFile = {
  type: 'box',
  props: { width: 100, height: 50 },
  children: [
    { type: 'label', props: { name: 'title' } },
    { type: 'box', props: { name: '_selected', visible: false } },
  ],
};

interface Row {
  title: string;
}

/**
 * The title carries the record's index, so an assertion can tell which record a recycled cell
 * currently shows.
 */
const rows = (count: number): Row[] => Array.from({ length: count }, (_, i) => ({ title: `第${i}行` }));
const titleOf = (cell: DisplayNode | null): string | undefined => cell?.find<Label>('title')?.text;

/**
 * Every test must assign this, since `afterEach` destroys whatever it holds.
 */
let list: List<Row>;

/** Creates a list that shows 5 rows of 60 points. */
function makeList(settings: Partial<List<Row>> = {}): List<Row> {
  list = new List<Row>();
  // The assignments run the list's setters, which only schedule a build, so no cell exists yet on
  // return. An empty skin gives a bar without a thumb; a test passes null instead to get a list
  // that does not scroll.
  Object.assign(list, { itemRender: template, spaceY: 10, width: 100, height: 300, vScrollBarSkin: '', ...settings });
  return stage.addChild(list);
}

/**
 * Presses at the first position, runs one 16 ms frame after each move, and releases at the last
 * position with no further frame. A single position makes no move and so acts as a tap. At least
 * one is required.
 */
function drag(...ys: number[]): void {
  const [first = 0, ...rest] = ys;
  stage.pointer.press(50, first);
  for (const y of rest) {
    stage.pointer.move(50, y);
    stage.update(16);
  }
  stage.pointer.release(50, ys.at(-1)!);
}

beforeEach(() => {
  stage.pointer.leave();
});
afterEach(() => list.destroy());

describe('cells', () => {
  // Four items share 300 points: floor((300 + 10) / 4) − 10 = 67. Two would get 145 but stop at 50
  // × 1.5 = 75. Nine would get 24, so they stay at the designed 50.
  it.each([
    { count: 4, height: 67 },
    { count: 2, height: 75 },
    { count: 9, height: 50 },
  ])('the cells of $count items are $height points high', ({ count, height }) => {
    const itemRender = { ...template, props: { ...template.props, layoutHeight: 50 } };
    makeList({ itemRender, repeatX: 1, cellGrowth: 1.5, array: rows(count) });
    expect(list.cells.map((cell) => cell.height)).toEqual(list.cells.map(() => height));
    expect(list.getCell(1)?.y).toBe(height + 10);
  });

  // With `repeatY` 1 the one row may take the full height of 300, which is below the limit of 250
  // × 1.5 = 375.
  it('the pages of a list that scrolls sideways grow with its height', () => {
    const itemRender = { ...template, props: { ...template.props, layoutHeight: 250 } };
    const bars = { vScrollBarSkin: null, hScrollBarSkin: '' };
    makeList({ itemRender, ...bars, repeatY: 1, cellGrowth: 1.5, array: rows(5) });
    expect(list.getCell(0)?.height).toBe(300);
  });

  // At 160 points the 50 spare ones widen the row gap from 10 to 60. Half that gain over the cell
  // height is 0.5, which is capped at 0.2, hence the scale 1.2. The last cell moves from x 280 to
  // 260 and from y 110 to 100, so its scaled edges end at 260 + 120 = 380 and 100 + 60 = 160.
  it.each([
    { room: 110, scale: 1 },
    { room: 160, scale: 1.2 },
  ])('cells that grow into the gaps fill a list of $room points', ({ room, scale }) => {
    const page = stage.addChild(new Box());
    Object.assign(page, { layoutHeight: 110, height: room });
    const grid = { repeatX: 3, repeatY: 2, spaceX: 40, spreadsRows: true, enlargesCells: true };
    makeList({ ...grid, width: 380, height: 110, vScrollBarSkin: null, array: rows(6) });
    page.addChild(list).grow = 1;
    stage.update(16);
    const { x, y, width, height, scaleX, scaleY } = list.getCell(5)!;
    expect([scaleX, x + width * scaleX, y + height * scaleY]).toEqual([scale, 380, room]);
    page.destroy();
  });

  it('cells are created at the end of the frame and filled from their records by name', () => {
    const render = vi.fn();
    makeList({ array: rows(3), renderHandler: Handler.create(null, render) });
    // Must come before anything reads the cells, because such a read would build them and call the
    // handler early.
    expect(render).not.toHaveBeenCalled();
    stage.update(16);
    expect(render.mock.calls.map(([cell, index]) => [titleOf(cell), index])).toEqual([
      ['第0行', 0],
      ['第1行', 1],
      ['第2行', 2],
    ]);
  });

  it('a list of 10,000 records reuses a few cells', () => {
    makeList({ array: rows(10_000) });
    const made = new Set(list.cells);
    // Five lines of 60 fill the 300 points, and one more covers a line that is only partly
    // visible.
    expect(made.size).toBe(6);
    // The values mix shifts of one line, which rotate the cells, with jumps past all six, which
    // redraw them all, and end with a jump back to the top.
    for (const value of [30, 60, 3000, 200_000, 599_000, 59]) {
      list.scrollBar!.value = value;
      const first = Math.floor(list.scrollBar!.value / 60);
      expect(titleOf(list.getCell(first))).toBe(`第${first}行`);
      expect(list.getCell(first)!.y).toBe(first * 60);
      expect(titleOf(list.getCell(first + 4))).toBe(`第${first + 4}行`);
      for (const cell of list.cells) made.add(cell);
    }
    expect(made.size).toBe(6);
    expect(list.scrollBar!.max).toBe(10_000 * 60 - 10 - 300);
  });

  it('scrolling redraws only the cells with a new record', () => {
    makeList({ array: rows(100) });
    stage.update(16);
    const render = vi.fn();
    list.on(NodeEvent.RENDER, null, (_: DisplayNode, index: number) => render(index));
    list.scrollBar!.value = 60 * 2 + 5;
    expect(render.mock.calls.flat()).toEqual([6, 7]);
  });

  it.each([
    ['in rows', { repeatX: 2 }, [0, 0], [100, 0], [0, 60]],
    ['in columns', { repeatY: 2, vertical: false }, [0, 0], [0, 60], [100, 0]],
    ['from right to left', { repeatX: 3, reverseX: true }, [200, 0], [100, 0], [0, 0]],
    ['from bottom to top', { repeatX: 1, reverseY: true }, [0, 120], [0, 60], [0, 0]],
  ])('cells are laid out %s', (_, settings, ...places) => {
    // NaN leaves the list without a size of its own, so the number of lines follows from the three
    // items. Reversed layouts count back from that grid: with three columns the first item sits at
    // (3 − 1 − 0) × 100 = 200.
    makeList({ vScrollBarSkin: null, width: Number.NaN, height: Number.NaN, array: rows(3), ...settings });
    expect(list.cells.map(({ x, y }) => [x, y])).toEqual(places);
  });

  it('a list without a scroll bar creates only the visible cells', () => {
    makeList({ vScrollBarSkin: null, array: rows(20) });
    expect(list.cells).toHaveLength(5);
    expect(list.totalPage).toBe(4);
    // Page 3 starts at item 3 × 5 = 15. Without a bar, positions count from the first shown item,
    // so that cell is back at y 0.
    list.page = 3;
    expect(list.cells.map(titleOf)).toEqual(['第15行', '第16行', '第17行', '第18行', '第19行']);
    expect(list.cells[0]!.y).toBe(0);
  });

  it('`cacheContent` keeps the cells and creates them in batches', () => {
    makeList({ array: rows(100), cacheContent: true });
    expect(list.cells).toHaveLength(6);
    const first = list.getCell(0);
    list.scrollBar!.value = 60 * 4;
    expect(list.cells).toHaveLength(12);
    expect(list.getCell(0)).toBe(first);
    expect(titleOf(list.getCell(9))).toBe('第9行');
  });

  it('items can be replaced and deleted one by one', () => {
    makeList({ array: rows(3) });
    list.setItem(1, { title: '新' });
    expect(list.cells.map(titleOf)).toEqual(['第0行', '新', '第2行']);
    list.deleteItem(0);
    expect(list.cells.map(titleOf)).toEqual(['新', '第2行']);
  });
});

it('a list grows with its items unless it has a size', () => {
  makeList({ width: Number.NaN, height: Number.NaN, vScrollBarSkin: null, array: rows(3) });
  // Three cells of 50 and two gaps of 10 make 170; there is no gap after the last row.
  expect([list.width, list.height]).toEqual([100, 170]);
});

describe('selection', () => {
  it('a tap selects an item and marks its cell, and the selection can be cleared', () => {
    const select = vi.fn();
    makeList({ array: rows(5), selectEnable: true, selectHandler: Handler.create(null, select) });
    stage.update(16);
    // Item 1 covers y 60 to 110, so 70 hits it.
    drag(70);
    expect(list.selectedItem).toEqual({ title: '第1行' });
    expect(list.cells.map((cell) => cell.find('_selected')!.visible)).toEqual([false, true, false, false, false]);
    drag(70);
    list.selectedIndex = -1;
    drag(70);
    // The second tap reports nothing because the index did not change. Clearing the selection
    // reports −1 and lets the third tap select the same item again.
    expect(select.mock.calls).toEqual([[1], [-1], [1]]);
  });

  // The array setter limits the index to the last item, which gives −1 for an empty array. It
  // writes the index directly, so `selectHandler` is not called for this change.
  it('a shorter array moves the selection to its last item', () => {
    makeList({ array: rows(5), selectedIndex: 4 });
    list.array = rows(2);
    expect(list.selectedIndex).toBe(1);
    list.array = [];
    expect(list.selectedIndex).toBe(-1);
  });
});

describe('touch', () => {
  it('a drag scrolls the list without selecting or releasing a cell', () => {
    const kinds: string[] = [];
    makeList({ array: rows(50), selectEnable: true });
    list.mouseHandler = ({ kind }: { kind: string }) => kinds.push(kind);
    stage.update(16);
    // The repeated 150s hold the finger still for several frames, so the release is no flick and
    // the position stays at 250 − 150 = 100.
    drag(250, 200, 150, 150, 150, 150, 150, 150, 150, 150);
    expect(list.scrollBar!.value).toBeCloseTo(100, 0);
    expect(list.selectedIndex).toBe(-1);
    expect(kinds).not.toContain('up');
  });

  it('a list glides on after a flick and stops', () => {
    const ended = vi.fn();
    makeList({ array: rows(500) });
    list.scrollBar!.on(NodeEvent.SCROLL_END, null, ended);
    drag(290, 240, 190, 140);
    const released = list.scrollBar!.value;
    for (let i = 0; i < 200; i++) stage.update(16);
    expect(list.scrollBar!.value).toBeGreaterThan(released + 200);
    expect(ended).toHaveBeenCalledOnce();
  });

  it('a list has come to rest once the wheel pauses, or after a touch that interrupts it', () => {
    const ended = vi.fn();
    makeList({ array: rows(50) });
    list.scrollBar!.on(NodeEvent.SCROLL_END, null, ended);
    const pass = (ms: number) => {
      // Runs whole frames, so 100 ms become seven frames, or 112 ms.
      for (let time = 0; time < ms; time += 16) stage.update(16);
    };
    const turn = () => {
      stage.pointer.wheel(50, 50, 10);
      pass(100);
    };
    for (let i = 0; i < 5; i++) turn();
    // The pauses between turns are too short to count as rest, so five turns of 10 add up without
    // a SCROLL_END.
    expect([list.scrollBar!.value, ended.mock.calls.length]).toEqual([50, 0]);
    pass(100);
    expect(ended).toHaveBeenCalledTimes(1);
    turn();
    stage.pointer.press(50, 50);
    // While the finger is down the end is held back, however long the wheel has been still; it
    // follows only after the release.
    pass(300);
    expect(ended).toHaveBeenCalledTimes(1);
    stage.pointer.release(50, 50);
    pass(50);
    expect(ended).toHaveBeenCalledTimes(2);
  });

  it('a tap stops a list that glides, and selects a cell once it has nearly come to rest', () => {
    stage.resizeTo(375, 667);
    makeList({ array: rows(500), selectEnable: true });
    stage.update(16);
    drag(290, 240, 190, 140);
    stage.update(16);
    drag(70);
    const stopped = list.scrollBar!.value;
    stage.update(16);
    expect([list.selectedIndex, list.scrollBar!.value]).toEqual([-1, stopped]);
    drag(290, 240, 190, 140);
    // Starting `before` at 0 makes the first difference the whole scroll position, so the loop
    // runs at least once. It then stops when a frame moves the list by at most 0.6 points.
    let [before, value] = [0, list.scrollBar!.value];
    while (value - before > 0.6) {
      stage.update(16);
      [before, value] = [value, list.scrollBar!.value];
    }
    drag(70);
    expect(list.selectedIndex).toBeGreaterThan(0);
    // The stage outlives this test, so the size set at its start must not carry over to the next
    // ones.
    stage.resizeTo(750, 1334);
  });

  it('a finger that stops a gliding list can scroll on, even if it first trembles sideways', () => {
    makeList({ array: rows(500) });
    stage.update(16);
    drag(290, 240, 190, 140);
    stage.update(16);
    stage.pointer.press(50, 290);
    stage.pointer.move(51, 290);
    const stopped = list.scrollBar!.value;
    stage.pointer.move(51, 200);
    expect(list.scrollBar!.value).toBeGreaterThan(stopped + 50);
  });

  it('a list can be dragged beyond its end and springs back', () => {
    makeList({ array: rows(50) });
    stage.update(16);
    // Pulls the content down from the top, so the position turns negative.
    drag(50, 150, 250, 250, 250, 250, 250);
    expect(list.scrollBar!.value).toBeLessThan(-20);
    for (let i = 0; i < 100; i++) stage.update(16);
    expect(list.scrollBar!.value).toBe(0);
  });

  it('a drag on the scroll thumb scrolls in proportion, and does not select the cell below', () => {
    const { pictures } = services;
    // The stub must be in place before the skin is set, so that the thumb has a picture with a
    // size at once. The original service is put back at the end, as it is shared.
    services.pictures = { ...pictures, get: (url) => ({ url, sheet: url, width: 10, height: 10 }) };
    makeList({ array: rows(50), vScrollBarSkin: 'thumb.png', selectEnable: true });
    const ended = vi.fn();
    list.scrollBar!.on(NodeEvent.SCROLL_END, null, ended);
    stage.pointer.press(95, 20);
    stage.pointer.move(95, 20 + 130);
    // The thumb is 40 of 300 points long, so this is half its travel.
    expect(list.scrollBar!.value).toBeCloseTo(list.scrollBar!.max / 2);
    // The pointer leaves the list far behind, yet the drag goes on and the position stops at the
    // maximum.
    stage.pointer.move(500, 2000);
    expect(list.scrollBar!.value).toBe(list.scrollBar!.max);
    stage.pointer.move(95, 30);
    stage.pointer.release(95, 30);
    stage.update(16);
    expect(ended).toHaveBeenCalledOnce();
    expect(list.selectedIndex).toBe(-1);
    services.pictures = pictures;
  });

  it('a drag across the list scrolls the outer list', () => {
    makeList({ array: rows(50) });
    stage.update(16);
    const outer = stage.addChild(new List<Row>());
    Object.assign(outer, { itemRender: Box, width: 600, height: 300, hScrollBarSkin: '' });
    outer.addChild(list);
    // Reading `scrollBar` first runs the pending build, which fits the range to an outer list
    // without items. The maximum therefore has to be set afterwards to leave room for scrolling.
    outer.scrollBar!.max = 500;
    stage.pointer.press(90, 50);
    stage.pointer.move(50, 55);
    // The move is 40 points sideways and only 5 down, so the outer list takes all 40 and the inner
    // one does not move.
    expect([list.scrollBar!.value, outer.scrollBar!.value]).toEqual([0, 40]);
    stage.pointer.release(50, 55);
    outer.destroy();
  });
});

it('tweenTo glides to an item and then calls back', () => {
  const done = vi.fn();
  makeList({ array: rows(50) });
  list.tweenTo(10, 100, done);
  // Ten frames make 160 ms, enough for the 100 ms tween. Item 10 starts at 10 × 60 = 600.
  for (let i = 0; i < 10; i++) stage.update(16);
  expect(list.scrollBar!.value).toBe(600);
  expect(done).toHaveBeenCalledOnce();
});

it('tweenTo ends at the last item of a list that has grown taller meanwhile', () => {
  makeList({ array: rows(50) });
  const { contentLength, height } = list;
  list.tweenTo(49, 100);
  stage.update(16);
  list.height = height + 200;
  for (let i = 0; i < 10; i++) stage.update(16);
  // Item 49 starts at 2940, beyond any reachable position. The content is 2990 long, so the limit
  // is 2690 at the first height and 2490 once the list is 500 high, and the running tween must end
  // at the new limit.
  expect(list.scrollBar!.value).toBe(contentLength - height - 200);
});

it('a list in a scene file gets its cell from `itemRender`', () => {
  // This list is never added to the stage; reading `cells` is what builds it. Its template arrives
  // as a prop and becomes the cells, not a child of the list.
  list = buildNode({ type: 'list', props: { itemRender: template, repeatY: 2, width: 100 } }) as List<Row>;
  list.array = rows(2);
  expect(list.cells.map(titleOf)).toEqual(['第0行', '第1行']);
  expect(list.cells[0]!.find('title')).toBeInstanceOf(Label);
});
