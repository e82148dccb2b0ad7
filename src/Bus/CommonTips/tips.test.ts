/*
 * Runs the tips and dialogs in a test client and checks them through the nodes on the stage. Each
 * test starts from a fresh openClient, shows something through m.common_tips, moves time on with
 * pass and then reads labels, positions or visibility. The dialog tests follow the queue around
 * questions that need an answer; the rest cover the floating texts and the rolling digits.
 */
import { beforeEach, expect, it, test, vi } from 'vitest';
import { type Clip, hitTest, stage } from '#engine';
import { LoadingUIViewV2 } from '#src/framework/startup/LoadingUIViewV2';
import { openClient, pass, press } from '#src/game/testClient';
import { PLAYER } from '#src/story/graph';
import { StoryUI } from '#src/story/StoryUI';
import { PowerTips } from './PowerTips';
import { TipsDialogUIViewV2 } from './TipsDialogUIViewV2';
import type { TipsDialogConfig } from './tipsTypes';

beforeEach(async () => {
  // The default labels of the confirm and cancel buttons come from these two rows, which the
  // expectations below rely on.
  await openClient({
    cfg_language: [
      { id: 10101, zh: '确定' },
      { id: 10102, zh: '取消' },
    ],
  });
});

/**
 * Returns the nodes of the view, which is reused for later dialogs. Nodes taken from the first
 * call therefore show what the later configs changed.
 */
async function openDialog(config: TipsDialogConfig) {
  await m.common_tips.showTipsDialog(config);
  pass(40);
  return m.uiMgr.getUI(TipsDialogUIViewV2)!.ui;
}

// The positions follow from a parent 612 wide: 306 is the middle, 153 and 459 are a quarter and
// three quarters. The last row has a cancel button, which would bring the close button, so it
// shows that unableClose hides it.
test.each<[string, TipsDialogConfig, string]>([
  ['no buttons', { content: 'a' }, ''],
  ['a single button in the middle', { sureBtn: {} }, '确定 306'],
  ['both buttons', { sureBtn: { btnName: '前往' }, cancelBtn: {} }, '前往 459, 取消 153, close'],
  ['no close button', { cancelBtn: {}, unableClose: true }, '取消 306'],
])('shows a dialog with %s', async (_, config, expected) => {
  const { btn_confirm, sureL, btn_cancel, cancelL, popView } = await openDialog(config);
  // Hidden nodes give false or undefined, which the filter below removes before joining.
  const shown = [
    btn_confirm.visible && `${sureL.text} ${btn_confirm.x}`,
    btn_cancel.visible && `${cancelL.text} ${btn_cancel.x}`,
    popView.findDeep('closeBtn')?.visible && 'close',
  ];
  expect(shown.filter(Boolean).join(', ')).toBe(expected);
});

it('keeps a dialog without automatic closing open after a press, and calls onClose once', async () => {
  const [cb, onClose] = [vi.fn(), vi.fn()];
  const ui = await openDialog({ sureBtn: { cb }, unableAutoClose: true, onClose });
  press(ui.btn_confirm);
  press(ui.btn_confirm);
  expect([cb.mock.calls.length, onClose.mock.calls.length]).toEqual([2, 0]);
  m.common_tips.hideTipsDialog();
  // The second call finds the dialog already closed and must not report the end again.
  m.common_tips.hideTipsDialog();
  expect(onClose).toHaveBeenCalledOnce();
});

it('keeps a dialog that needs an answer open when a fight ends', async () => {
  const ui = await openDialog({ sureBtn: {}, cancelBtn: {}, needsAnswer: true });
  m.common_tips.hideTipsDialog();
  // The close button stays hidden although there is a cancel button, because needsAnswer outweighs
  // it.
  expect([m.uiMgr.isShowing(TipsDialogUIViewV2), ui.popView.findDeep('closeBtn')?.visible]).toEqual([true, false]);
  press(ui.btn_cancel);
  expect(m.uiMgr.isShowing(TipsDialogUIViewV2)).toBe(false);
});

it('shows the next dialog only after the one that needs an answer', async () => {
  const question: TipsDialogConfig = { content: 'a', sureBtn: {}, needsAnswer: true };
  const { sureL } = await openDialog(question);
  const withdrawn: TipsDialogConfig = { sureBtn: { btnName: 'withdrawn' } };
  await openDialog(withdrawn);
  // This config is still waiting, so closing it only removes it from the queue and leaves the
  // question on screen.
  m.common_tips.closeTipsDialog(withdrawn);
  expect(m.uiMgr.isShowing(TipsDialogUIViewV2)).toBe(true);
  await openDialog({ sureBtn: { btnName: 'next' } });
  expect(sureL.text).toBe('确定');
  // No await is needed: the view exists, so the question closes and the next dialog appears within
  // this call.
  void m.common_tips.closeTipsDialog(question);
  expect([m.uiMgr.isShowing(TipsDialogUIViewV2), sureL.text]).toEqual([true, 'next']);
  // The question is neither shown nor waiting by now, so closing it again must not touch the
  // dialog that followed it.
  void m.common_tips.closeTipsDialog(question);
  expect(m.uiMgr.isShowing(TipsDialogUIViewV2)).toBe(true);
});

it('interrupts a question that needs an answer, and returns to it unless it has been settled', async () => {
  const question: TipsDialogConfig = { sureBtn: { btnName: 'question' }, needsAnswer: true };
  const exit: TipsDialogConfig = { sureBtn: { btnName: 'exit' }, cancelBtn: {}, comesFirst: true };
  const { sureL, btn_cancel } = await openDialog(question);
  await openDialog(exit);
  expect(sureL.text).toBe('exit');
  // Closing the dialog that came first brings back the question from the front of the queue.
  press(btn_cancel);
  expect([m.uiMgr.isShowing(TipsDialogUIViewV2), sureL.text]).toEqual([true, 'question']);
  await openDialog(exit);
  // The question is settled while it waits behind the exit dialog, so the next press has nothing
  // to return to.
  await m.common_tips.closeTipsDialog(question);
  press(btn_cancel);
  expect(m.uiMgr.isShowing(TipsDialogUIViewV2)).toBe(false);
});

it('loses no question that needs an answer while others wait', async () => {
  const texts = ['first', 'second', 'third'];
  const { btn_confirm, sureL } = await openDialog({ sureBtn: { btnName: 'first' }, needsAnswer: true });
  for (const btnName of texts.slice(1)) await openDialog({ sureBtn: { btnName }, needsAnswer: true });
  // The label is read before the press, since the press already puts the next question into the
  // same label.
  const shown = texts.map(() => {
    const { text } = sureL;
    press(btn_confirm);
    return text;
  });
  expect(shown).toEqual(texts);
});

it('closes a dialog that has not opened yet', async () => {
  const question: TipsDialogConfig = { content: 'a', sureBtn: {}, needsAnswer: true };
  const opened = m.common_tips.showTipsDialog(question);
  // Both calls wait for the same opening. The show call began waiting first, so its config is in
  // place when the close call looks for it.
  await Promise.all([opened, m.common_tips.closeTipsDialog(question)]);
  expect(m.uiMgr.isShowing(TipsDialogUIViewV2)).toBe(false);
});

it('keeps a dialog that needs an answer above a talk and the loading screen', async () => {
  const { btn_confirm } = await openDialog({ sureBtn: {}, needsAnswer: true });
  const story = await m.uiMgr.showUI(StoryUI);
  story!.showDialog(PLAYER, 'talk', () => {});
  await m.uiMgr.showUI(LoadingUIViewV2);
  pass(400);
  // Whatever lies on top at the centre of the button has to be the button or a part of it. A talk
  // or loading screen above it would be found instead.
  const { x, y } = btn_confirm.localToGlobal({ x: btn_confirm.width / 2, y: btn_confirm.height / 2 });
  expect(btn_confirm.contains(hitTest(stage, x, y)!)).toBe(true);
});

it('keeps a dialog open that was opened by a button of the last one', async () => {
  // Runs inside the press, before the dialog would close itself. The press must then leave the new
  // config open.
  const cb = (): void => void m.common_tips.showTipsDialog({ title: 'next', sureBtn: {} });
  const ui = await openDialog({ sureBtn: { cb } });
  press(ui.btn_confirm);
  expect(m.uiMgr.isShowing(TipsDialogUIViewV2)).toBe(true);
});

it('ends a tip without background at its last offset, and shows the background of the next one', () => {
  const before = stage.numChildren;
  // Rises by 100 in 500 ms, then ends at 90 above the start. The scales end at 0.8, so the next
  // tip shows whether the scale is reset.
  m.common_tips.showNoBgTips(0, 0, 0.8, 0.8, 0, -100, 500, 1, 1, 100, 0.8, 0.8, 50, 200, 0, -90, 450, '+12');
  const tip = stage.getChildAt(before)!;
  pass(1180);
  // Shortly before the end. The precision of -1 accepts a difference of less than 5.
  expect([tip.y, tip.getChildAt(0)?.visible]).toEqual([expect.closeTo(stage.height / 2 - 90, -1), false]);
  pass(200);
  m.common_tips.showBlackBgTips('text');
  // The same node has come back from the pool, with its full scale and its background restored.
  expect([stage.getChildAt(before), tip.scaleX, tip.getChildAt(0)?.visible]).toEqual([tip, 1, true]);
});

it('keeps tips with a background from overlapping', () => {
  const before = stage.numChildren;
  for (const text of ['a', 'b', 'c']) {
    m.common_tips.showBlackBgTips(text);
    pass(120);
  }
  pass(400);
  const boxes = stage.children.slice(before).map((box) => box.getBounds());
  // Distance from the bottom of each box to the top of the next. Three boxes give two gaps, so the
  // count also shows that no tip has gone yet.
  const gaps = boxes.slice(1).map((box, i) => box.y - (boxes[i]!.y + boxes[i]!.height));
  expect([gaps.length, Math.min(...gaps) > 0]).toEqual([2, true]);
});

// The 0 in 1203 is skipped without stopping the digits to its left. The second value is above the
// limit of 99,999,999 and shows as eight nines.
test.each([
  [1203, [1, 2, 0, 3]],
  [250_000_000, [9, 9, 9, 9, 9, 9, 9, 9]],
])('rolls the digits of the power %i, from the right', async (value, digits) => {
  // Leaves a roll in progress, which the second call has to stop before it starts its own.
  await m.common_tips.showPowerAdd(7);
  await m.common_tips.showPowerAdd(value);
  const { list_num } = m.uiMgr.getUI(PowerTips)!.ui;
  const shown = () => list_num.cells.slice(0, digits.length).map((cell) => (cell.getChildAt(0) as Clip).index);
  // The strip takes 500 ms to appear, then the last digit starts. The first digit must still be at
  // 0.
  pass(620);
  expect([shown()[0], shown().at(-1)]).toEqual([0, expect.toSatisfy((digit: number) => digit > 0)]);
  pass(4200);
  expect(shown()).toEqual(digits);
  // Covers the 1000 ms that the finished number stays and the 300 ms of its fade.
  pass(1500);
  expect(m.uiMgr.isShowing(PowerTips)).toBe(false);
});
