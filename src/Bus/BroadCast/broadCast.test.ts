/*
 * Tests the announcement strip from `rollMsg` to the view, moving the engine's time frame by
 * frame. The positions expected depend on the stage width and on the constants in `RollMsgUI`.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import type { HtmlText } from '#engine';
import { openClient } from '#src/game/testClient';
import { frame } from '#src/ui/testUi';
import { RollMsgUI } from './RollMsgUI';

beforeEach(async () => {
  await openClient();
  await m.uiMgr.loadUIAsync(RollMsgUI, true, null, null, false);
});

const view = () => m.uiMgr.getUI(RollMsgUI)!;
const text = (): HtmlText => view().ui.txt_cont;
/**
 * Time passes in frames of 50 ms because the text moves by each frame's delta.
 */
const run = (ms: number) => {
  for (let passed = 0; passed < ms; passed += 50) frame(50);
};

test('announcements scroll across the screen one after the other', async () => {
  m.broadCast.rollMsg('一');
  m.broadCast.rollMsg('二');
  await vi.waitFor(() => expect(text().innerHTML).toBe('一'));
  // On a stage 750 wide the strip keeps its minimum of 700 and starts at 25, so the text begins at
  // 700 + 25, just off the right edge.
  expect([view().ui.width, view().ui.y, text().x]).toEqual([700, 170, 725]);
  // The strip fades in for this second, and the scrolling starts after it.
  run(1000);
  const start = text().x;
  run(500);
  expect(start - text().x, '200 points a second').toBeCloseTo(100);
  run(4500);
  expect([text().innerHTML, view().ui.alpha], 'the second one comes at once').toEqual(['二', 1]);
  run(5000);
  expect(view().isShow()).toBe(false);
});

test('a fixed announcement stays for half a minute', async () => {
  m.broadCast.rollMsg('维护', [], false);
  await vi.waitFor(() => expect(text().innerHTML).toBe('维护'));
  run(29_900);
  expect([view().isShow(), view().ui.alpha]).toEqual([true, 1]);
  // Covers the last 100 ms of the stay and the fade of 800 ms.
  run(1000);
  expect(view().isShow()).toBe(false);
});

test('an announcement does not close the chat', async () => {
  await m.uiMgr.showUI('ChatView');
  m.broadCast.rollMsg('一');
  await vi.waitFor(() => expect(view().isShow()).toBe(true));
  expect(m.uiMgr.isShowing('ChatView')).toBe(true);
});
