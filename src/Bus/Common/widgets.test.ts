/*
 * Tests the shared widget scripts from the outside, mostly with pointer input on a real stage. A
 * test places its nodes, lets `attach` add the script and run a frame, then taps and reads what
 * the nodes show and which callbacks ran. Coordinates matter, because a tap goes to whatever lies
 * on top at that point. Holds and animations need no real waiting, because `frame` moves the time
 * on.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { Box, Button, type DisplayNode, Label, List, RadioGroup, type Script, stage } from '#engine';
import { EngineUtil } from '#src/ui/EngineUtil';
import { frame } from '#src/ui/testUi';
import { ButtonLongPress } from './ButtonLongPress';
import { CheckBoxComp } from './CheckBoxComp';
import { CtrlListComp } from './CtrlListComp';
import { EComboxComp } from './EComboxComp';
import { NumInputComp } from './NumInputComp';
import { PopUpWindowComp } from './PopUpWindowComp';
import { SwitchBtnComp } from './SwitchBtnComp';

class Cell extends Box {
  constructor() {
    super();
    this.size(100, 50);
    // The drop-down test finds the shown choice by this child name.
    this.addChild(Object.assign(new Label(), { name: 'label' }));
  }
}

/** Puts a node on the stage with the given position and size. */
function place<T extends DisplayNode>(node: T, name = '', x = 0, y = 0, width = 100, height = 50): T {
  node.name = name;
  node.size(width, height).pos(x, y);
  return stage.addChild(node);
}

function attach<T extends Script>(node: DisplayNode, type: new () => T, fields: Partial<T>): T {
  const script = node.addComponent(type, fields);
  // Gives the script a frame to start up before the test touches it.
  frame();
  return script;
}

function tap(x: number, y: number): void {
  stage.pointer.press(x, y);
  stage.pointer.release(x, y);
}

/** Hides the node and shows it again, like a view that is opened twice. */
function reopen(node: DisplayNode): void {
  const { parent } = node;
  node.removeSelf();
  parent?.addChild(node);
}

beforeEach(() => {
  // All tests share one stage, so nodes left from the last test would catch the taps of the next.
  stage.removeChildren();
  stage.size(750, 1334);
});

test('a popup closes after a tap on its button, and after one outside only while that is enabled', () => {
  const frameNode = place(new Box(), 'frame', 0, 0, 750, 1334);
  const closeMask = place(new Box(), 'mask', 0, 0, 750, 1334);
  const closeBtn = place(new Box(), 'close');
  const content = frameNode.addChild(Object.assign(new Box(), { name: 'contentBg' }).size(200, 100).pos(50, 60));
  const closeTips = new Label();
  const popup = attach(frameNode, PopUpWindowComp, { closeBtn, closeMask, closeTips });
  reopen(frameNode);
  frame();
  frame(400);
  // While shown, the content sits half its size further on, at 50 + 200 / 2 = 150 and 60 + 100 / 2
  // = 110, which puts its middle where it can scale around it. Hiding must undo this, or the
  // content would move further each time.
  expect([content.x, content.y, content.scaleX, content.alpha]).toEqual([150, 110, 1, 1]);
  frameNode.removeSelf();
  expect([content.x, content.y]).toEqual([50, 60]);

  const close = vi.fn();
  popup.closeCb = close;
  stage.addChild(frameNode);
  // The frame covers the whole stage. It goes to the bottom so that the button gets the tap at
  // (10, 10) and the mask the ones at (700, 700).
  stage.setChildIndex(frameNode, 0);
  tap(10, 10);
  expect(close).toHaveBeenCalledTimes(1);
  popup.enableClickMaskClose(false);
  tap(700, 700);
  expect(close).toHaveBeenCalledTimes(1);
  popup.enableClickMaskClose(true);
  tap(700, 700);
  expect(close).toHaveBeenCalledTimes(2);
});

test('a held button repeats its action faster and faster until it is released or hidden', () => {
  const button = place(new Box(), 'plus', 10, 10);
  const run = vi.fn();
  attach(button, ButtonLongPress, { longPressHandler: run });
  stage.pointer.press(20, 20);
  const runs = [];
  for (let ms = 0; ms < 2000; ms += 100) {
    frame(100);
    runs.push(run.mock.calls.length);
  }
  // Each entry is the count after another 100 ms. The runs show up at 100, 500, 1000, 1500 and
  // 1800 ms, so the last gap is shorter than those before.
  expect(runs).toEqual([1, 1, 1, 1, 2, 2, 2, 2, 2, 3, 3, 3, 3, 3, 4, 4, 4, 5, 5, 5]);
  // The release happens far from the button and must still end the hold.
  stage.pointer.release(500, 500);
  frame(1000);
  expect([run.mock.calls.length, button.scaleX, button.toParent({ x: 0, y: 0 })]).toEqual([5, 1, { x: 10, y: 10 }]);

  stage.pointer.press(20, 20);
  button.visible = false;
  for (const ms of [16, 1000, 1000]) frame(ms);
  // The second press adds one run, and the two seconds while the button is hidden add none.
  expect(run).toHaveBeenCalledTimes(6);
  button.visible = true;
  stage.pointer.release(20, 20);

  stage.pointer.press(20, 20);
  button.removeSelf();
  frame(3000);
  expect(run).toHaveBeenCalledTimes(7);
});

test('a held button in a list that scrolls runs for a tap or a hold, but not for a scroll that begins on it', () => {
  const list = place(new List(), 'list', 0, 0, 100, 100);
  Object.assign(list, { itemRender: Box, vScrollBarSkin: '' });
  const button = list.addChild(new Box()).size(100, 50);
  // The list has no data to scroll through, so its range is set by hand.
  list.scrollBar!.max = 500;
  const run = vi.fn();
  attach(button, ButtonLongPress, { longPressHandler: run });
  tap(20, 20);
  expect(run).toHaveBeenCalledTimes(1);
  stage.pointer.press(20, 40);
  for (const y of [30, 10, 5]) {
    stage.pointer.move(20, y);
    frame(300);
  }
  stage.pointer.release(20, 5);
  // The pointer moved 35 pixels during 900 ms. That is long enough for a hold, but the movement
  // makes it a scroll, so the count stays at 1.
  expect(run).toHaveBeenCalledTimes(1);
  stage.pointer.press(20, 20);
  frame(600);
  stage.pointer.release(20, 20);
  // The hold of 600 ms counts once, and its release does not add a tap.
  expect(run).toHaveBeenCalledTimes(2);
});

test('a drop-down reports only new choices, and closes after one', () => {
  const owner = place(new Box(), 'combo', 0, 0, 100, 250);
  const selectBox = new Cell();
  const list = owner.addChild(new List<{ label: string }>()).pos(0, 50);
  list.size(100, 200);
  list.itemRender = Cell;
  list.visible = false;
  const combo = attach(owner, EComboxComp<{ label: string }>, { list, selectBox });
  const chosen = vi.fn();
  combo.init(chosen);
  const datas = [{ label: '甲' }, { label: '乙' }];
  combo.datas = datas;
  frame();
  tap(10, 10);
  expect(list.visible).toBe(true);
  // The list begins at y = 50 and a cell is 50 high, so y = 110 lies in the second cell.
  tap(10, 110);
  expect([list.visible, (selectBox.getChildByName('label') as Label).text]).toEqual([false, '乙']);
  tap(10, 10);
  tap(10, 110);
  combo.selectData = { label: '丙' };
  combo.selectData = datas[0];
  // Only the first choice of the second entry was reported. Picking it again is no change, and
  // setting `selectData` from code is silent, though it does move the index to 0.
  expect([chosen.mock.calls, combo.selectIndex]).toEqual([[[datas[1], 1]], 0]);

  const beside = place(new Box(), 'beside', 200, 0, 50, 50);
  const pressed = vi.fn();
  EngineUtil.bindUpEvent(beside, pressed);
  tap(10, 10);
  tap(210, 10);
  expect([list.visible, pressed.mock.calls.length], 'a tap beside it only closes it').toEqual([false, 0]);
  tap(210, 10);
  expect(pressed).toHaveBeenCalledOnce();
  combo.enable = false;
  tap(10, 10);
  expect(list.visible).toBe(false);
});

// The typed 123 is cut to the maximum of 100. A maximum of 0 sets no such limit, but only four
// digits stay: a 1 after 9999 gives 9991.
test.each([
  [100, '123', [1, 12, 100], 100],
  [100, 'c05', [0, 0, 5], 5],
  [0, '99991', [9, 99, 999, 9999, 9991], 9991],
  [100, '', [], 0],
])('a keypad with the maximum %d and the keys "%s" shows %j', (maxNum, keys, shown, confirmed) => {
  const owner = place(new Box(), 'number');
  const inputBox = owner.addChild(new Box());
  const names = [...'0123456789', 'c', 'ok'];
  // The keys lie in a row, each 10 wide, so key number i is hit at x = 10 * i + 5.
  for (const name of names)
    inputBox.addChild(Object.assign(new Box(), { name }).size(10, 10)).x = names.indexOf(name) * 10;
  const numLabel = new Label();
  const okCb = vi.fn();
  attach(owner, NumInputComp, { numLabel, inputBox, btnsBox: inputBox, maxNum, okCb });
  reopen(owner);
  const press = (name: string) => {
    tap(names.indexOf(name) * 10 + 5, 5);
    return Number(numLabel.text);
  };
  expect([...keys].map(press)).toEqual(shown);
  press('ok');
  expect([okCb.mock.calls, inputBox.visible]).toEqual([[[confirmed]], false]);
});

test('a paged list turns after arrows and long swipes, and hides its dots while it is empty', () => {
  const list = place(new List<number>(), 'pages', 0, 0, 100, 50);
  list.itemRender = Cell;
  const [leftBtn, rightBtn, radioGroup] = [new Button(), new Button(), new RadioGroup()];
  const pages = attach(list, CtrlListComp<number>, { list, leftBtn, rightBtn, radioGroup, isHorizontal: true });
  pages.setListData([]);
  expect(radioGroup.visible).toBe(false);
  pages.setListData([0, 1, 2]);
  expect([radioGroup.visible, radioGroup.items.length]).toEqual([true, 3]);
  pages.forcusIndex(0);
  // On the first page there is nothing to the left, so that arrow is faint.
  expect([leftBtn.alpha, rightBtn.alpha]).toEqual([0.2, 1]);
  rightBtn.event('click');
  frame(300);
  // A page is as wide as the list, so page 1 starts at scroll value 100.
  expect([pages.cur_index, list.scrollBar?.value]).toEqual([1, 100]);

  const swipe = (from: number, to: number) => {
    stage.pointer.press(from, 20);
    stage.pointer.move(to, 20);
    stage.pointer.release(to, 20);
    frame(16);
    frame(300);
    return [pages.cur_index, list.scrollBar?.value];
  };
  // A swipe of 40 pixels springs back to its page, while the swipes of 70 below turn one page in
  // either direction.
  expect(swipe(90, 50)).toEqual([1, 100]);
  expect(swipe(90, 20)).toEqual([2, 200]);
  expect(swipe(10, 80)).toEqual([1, 100]);

  stage.pointer.wheel(50, 20, 70);
  // The wheel must not leave the list between two pages.
  expect([pages.cur_index, list.scrollBar?.value]).toEqual([1, 100]);
});

test('a tap changes a check box or switch once, also after it was shown again', () => {
  const box = place(new Box(), 'check');
  const checkState = new Box();
  const check = attach(box, CheckBoxComp, { checkState, isCheck: true });
  reopen(box);
  const changed = vi.fn();
  check.checkCb = changed;
  check.setCheckShow(true);
  tap(5, 5);
  // If showing the box again added a second listener, one tap would report false and then true.
  // `setCheckShow` itself reports nothing.
  expect([changed.mock.calls, checkState.visible]).toEqual([[[false]], false]);

  const owner = place(new Box(), 'switch', 0, 100);
  const on = owner.addChild(Object.assign(new Box(), { name: 'on' }));
  const button = attach(owner, SwitchBtnComp, {});
  tap(5, 105);
  expect([button.switchStatus, on.visible]).toEqual([true, true]);
  button.mouseEnable(false);
  tap(5, 105);
  expect(button.switchStatus).toBe(true);
});
