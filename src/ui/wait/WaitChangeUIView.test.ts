/*
 * Runs the wait overlay on a small scene with a mocked ueMgr. The first test follows its effect,
 * text and background alpha; the second moves time on with pass and compares the root's alpha at
 * four moments.
 */
import { expect, test, vi } from 'vitest';
import { hitTest, type SceneFile, stage } from '#engine';
import { setManagers } from '#src/framework/testManagers';
import { pass } from '../testScreens';
import { openUi } from '../testUi';
import { WaitChangeUIView } from './WaitChangeUIView';

const scene: SceneFile = {
  type: 'view',
  props: { width: 750, height: 1334 },
  children: [
    { type: 'image', var: 'bg', props: { name: 'bg', alpha: 0.6 } },
    {
      type: 'box',
      var: 'main_box',
      props: { name: 'main_box', width: 750, height: 1334 },
      children: [{ type: 'label', var: 'waiting_content', props: {} }],
    },
  ],
};

test('the wait overlay covers the screen, plays its effect and shows a text', async () => {
  const { loads } = openUi({ 'Scenes/loading/WaitChangeView': scene });
  const ueMgr = { show: vi.fn(), hide: vi.fn() };
  setManagers({ ueMgr });
  const showing = m.uiMgr.showUI(WaitChangeUIView);
  loads[0]!.finish();
  const { ui } = (await showing)!;
  // The effect sits in the middle of main_box: 750 / 2 and 1334 / 2.
  expect(ueMgr.show).toHaveBeenCalledWith(2017, ui.main_box, { x: 375, y: 667 });
  expect(ui.bg.width).toBe(750);

  const look = () => [ui.waiting_content.text, ui.bg.alpha];
  m.uiMgr.updateUI(WaitChangeUIView, { content: '正在进入地图' });
  expect(look()).toEqual(['正在进入地图', 0.6]);
  // The empty content leaves the text alone, while 0.5 replaces the original 0.6.
  m.uiMgr.updateUI(WaitChangeUIView, { content: '', alpha: 0.5 });
  expect(look()).toEqual(['正在进入地图', 0.5]);

  m.uiMgr.hideUI(WaitChangeUIView);
  expect(ueMgr.hide).toHaveBeenCalledWith(2017, ui.main_box);
  expect(m.uiMgr.isShowing(WaitChangeUIView)).toBe(false);
  await m.uiMgr.showUI(WaitChangeUIView);
  expect(ui.waiting_content.text).toBe('');
});

test('a short wait takes the taps without being seen, and waits in a row count as one', async () => {
  const { loads } = openUi({ 'Scenes/loading/WaitChangeView': scene });
  setManagers({ ueMgr: { show: vi.fn(), hide: vi.fn() } });
  const showing = m.uiMgr.showUI(WaitChangeUIView);
  loads[0]!.finish();
  const { ui } = (await showing)!;
  const seen = [ui.alpha];
  expect(ui.contains(hitTest(stage, 375, 667)!)).toBe(true);
  pass(400);
  m.uiMgr.hideUI(WaitChangeUIView);
  pass(50);
  // The gap of 50 ms is within the pause of 100, so the wait still counts from its first showing:
  // 600 - 450 leaves 150 ms unseen.
  await m.uiMgr.showUI(WaitChangeUIView);
  seen.push(ui.alpha);
  // The remaining 150 ms and the fade of 200 ms fit into these 500.
  for (let frame = 0; frame < 5; frame++) pass(100);
  seen.push(ui.alpha);
  m.uiMgr.hideUI(WaitChangeUIView);
  pass(200);
  // A gap of 200 ms exceeds the pause, so this wait starts unseen again.
  await m.uiMgr.showUI(WaitChangeUIView);
  expect([...seen, ui.alpha]).toEqual([0, 0, 1, 0]);
});
