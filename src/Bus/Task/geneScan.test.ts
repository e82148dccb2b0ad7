/*
 * Opens the gene scan popup twice to check that a run closed midway leaves nothing behind. The
 * first run is cut off after 2000 ms at 56; the second must wait for its own start button and then
 * reach 100.
 */
import { expect, test, vi } from 'vitest';
import { runCallback } from '#engine';
import { openClient, pass, press } from '#src/game/testClient';
import { GeneCheckAnimUIView } from './GeneCheckAnimUIView';

test('the gene scan counts up to its result, and starts from the beginning after it was closed midway', async () => {
  await openClient();
  // Effects have no frames in Node, so each ends at once.
  vi.spyOn(m.ueMgr, 'show').mockImplementation((_id, _holder, _place, onEnd) => void runCallback(onEnd, []));
  await m.task_m.showGeneCheckUIView();
  const { startTest, gene_num, pop, confirm, btn_close } = m.uiMgr.getUI(GeneCheckAnimUIView)!.ui;
  press(startTest);
  pass(2000);
  expect([gene_num.text, pop.visible]).toEqual(['56', false]);
  press(btn_close);

  await m.task_m.showGeneCheckUIView();
  // Time passes without a press, so a count surviving from the closed run would show here.
  pass(4000);
  expect([startTest.visible, pop.visible]).toEqual([true, false]);
  press(startTest);
  pass(4000);
  expect([gene_num.text, pop.visible]).toEqual(['100', true]);
  press(confirm);
  expect(m.uiMgr.isShowing(GeneCheckAnimUIView)).toBe(false);
});
