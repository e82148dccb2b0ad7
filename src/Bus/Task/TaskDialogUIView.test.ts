/*
 * Drives a real TaskDialogUIView through its public calls and click events, then checks which
 * speaker and text its labels show, whether it is still open and how often `endCb` ran. Each test
 * gets a fresh client and view from `beforeEach`, while the `endCb` mock is shared and therefore
 * cleared first. Time is advanced by hand through `wait`.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { Box, NodeEvent, set, stage } from '#engine';
import { MultiPlayerShowScene } from '#src/ecs/MultiPlayerShowScene';
import { openClient } from '#src/game/testClient';
import { TaskDialogUIView } from './TaskDialogUIView';

let view: TaskDialogUIView;
const endCb = vi.fn();
const talk = (...dialogueStrs: string[]) => ({ dialogueStrs, taskId: 1, npcName: '林岚', playerName: '阿明', endCb });
const shown = () => [view.ui.sayerName.text, view.ui.sayContentLabel.text];
const click = () => view.ui.event(NodeEvent.CLICK);
/** Advances in frame-sized steps, since a timer that missed several periods fires only once. */
const wait = (ms: number): void => {
  for (let passed = 0; passed < ms; passed += 50) stage.update(50);
};

beforeEach(async () => {
  endCb.mockClear();
  await openClient();
  view = new TaskDialogUIView();
  view.onInit();
  view.onShow();
});

test('a dialogue continues by itself without taps', () => {
  view.onUpdateUI(talk('你醒了？', '[P]嗯，醒了', '[p]好'));
  expect(shown()).toEqual(['林岚', '你']);
  wait(200);
  expect(shown()).toEqual(['林岚', '你醒了？']);
  wait(15_000);
  expect(shown()).toEqual(['阿明', '嗯，醒了']);
  expect([view.ui.self_pic.visible, view.ui.tar_pic.visible]).toEqual([true, false]);
  wait(15_000);
  // Only the capital `[P]` marks the player, so `[p]好` keeps its prefix and is spoken by the NPC.
  expect(shown()).toEqual(['林岚', '[p]好']);
  wait(15_000);
  expect([view.isShow(), endCb.mock.calls.length]).toEqual([false, 1]);
  wait(30_000);
  expect(endCb).toHaveBeenCalledOnce();
});

test('a hidden dialogue waits until it is shown again', () => {
  view.onUpdateUI(talk('一', '二'));
  view.onHide();
  wait(60_000);
  expect(endCb).not.toHaveBeenCalled();
  view.onShow();
  // Hiding cleared the 15-second timer but kept the talk and its index 1, so showing the view goes
  // on with the second line.
  expect(shown()).toEqual(['林岚', '二']);
});

test('a dialogue ends without its consequences when the player leaves the map', () => {
  view.onUpdateUI(talk('一', '二'));
  MultiPlayerShowScene.onHideSignal.dispatch();
  expect([view.isShow(), endCb.mock.calls.length]).toEqual([false, 0]);
  view.onShow();
  view.onUpdateUI(talk('一', '二'));
  // `breakOff` dropped the talk, so the same task id starts again at index 0. Had the talk been
  // kept, this call would have gone on to '二'.
  expect(shown()).toEqual(['林岚', '一']);
});

test('a tap completes the line, and another one starts the next line', () => {
  view.onUpdateUI(talk('你醒了？', '走吧'));
  click();
  expect(shown()).toEqual(['林岚', '你醒了？']);
  click();
  expect(shown()).toEqual(['林岚', '走']);
});

test('a dialogue that is skipped or has no lines ends at once', () => {
  view.onUpdateUI(talk('一', '二'));
  view.ui.leaveBtn.event(NodeEvent.CLICK, { stopPropagation: vi.fn() });
  expect([view.isShow(), endCb.mock.calls.length]).toEqual([false, 1]);
  view.onShow();
  view.onUpdateUI(talk());
  expect([view.isShow(), endCb.mock.calls.length]).toEqual([false, 2]);
});

test('one tap too many does not reach what lies behind the dialogue', () => {
  const below = stage.addChild(set(new Box(), { width: 100, height: 100 }));
  const onTap = vi.fn();
  below.on(NodeEvent.CLICK, below, onTap);
  const tap = () => {
    stage.pointer.press(50, 50, 0);
    stage.pointer.release(50, 50, 0, 0);
  };
  view.onUpdateUI(talk());
  tap();
  // A talk without lines ends inside `onUpdateUI`, so the dialogue is already hidden here. What
  // stops the tap is `catchStrayTaps`, which has let go 500 ms later.
  expect(onTap).not.toHaveBeenCalled();
  wait(500);
  tap();
  expect(onTap).toHaveBeenCalledOnce();
  below.destroy();
});

test('the end of a dialogue can start the next one', () => {
  const next = { ...talk('二'), taskId: 2 };
  const endWithNext = () => {
    view.onShow();
    view.onUpdateUI(next);
  };
  view.onUpdateUI({ ...talk('一'), endCb: endWithNext });
  // The view is reset before `endCb` runs; in the reverse order the reset would wipe the dialogue
  // that the callback has just started.
  click();
  expect([shown(), view.isShow()]).toEqual([['林岚', '二'], true]);
});
