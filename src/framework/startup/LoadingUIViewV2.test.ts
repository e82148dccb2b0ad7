/*
 * Runs the start-up's loading view on a stub scene and steps it frame by frame, checking the bar's
 * speed, its limits and the moment it closes.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { frame, openUi, type WaitingLoad } from '#src/ui/testUi';
import { ResMgr } from '../res/ResMgr';
import { setManagers } from '../testManagers';
import { LoadingUIViewV2 } from './LoadingUIViewV2';

const scene = {
  type: 'view',
  props: {},
  children: [
    { type: 'image', var: 'bg', props: { name: 'bg' }, children: [] },
    { type: 'box', var: 'main_box', props: { name: 'main_box' }, children: [] },
    { type: 'label', var: 'txt_tips', props: {}, children: [] },
    { type: 'image', var: 'img_bar', props: {}, children: [] },
  ],
} as const;

let loads: WaitingLoad[];

beforeEach(() => {
  ({ loads } = openUi({ 'Scenes/loading/LoadingView': scene }));
  setManagers({ ueMgr: { hide: vi.fn() } });
});

async function show(): Promise<LoadingUIViewV2> {
  const opening = m.uiMgr.showUI(LoadingUIViewV2);
  loads.pop()?.finish();
  return (await opening)!;
}

test('the loading bar advances slowly without reports, never goes back, and closes the view when full', async () => {
  const view = await show();
  // Without a report the bar gains 0.0001 per millisecond, which makes 0.1 after 1000 ms.
  frame(1000);
  expect(view.ui.txt_tips.text).toBe('加载中... 10%');

  view.onUpdateUI({ progress: 0.6, resName: '加载版本' });
  // The first report raises the speed to 0.001, so 300 ms add 0.3 to the 0.1 already shown.
  frame(300);
  expect(view.ui.txt_tips.text).toBe('加载版本 40%');
  frame(1000);
  // The bar has stopped at its target of 0.6, and a lower report leaves that target unchanged.
  view.onUpdateUI({ progress: 0.2, resName: '加载版本' });
  frame(100);
  expect(view.ui.img_bar.fill).toBeCloseTo(0.6);

  const full = vi.fn();
  ResMgr.onLoadingAnimEnd.addOnce(full);
  view.onUpdateUI({ progress: 1 });
  // A target of 1 quadruples the speed: 200 ms would add 0.8, so the bar is capped at 1. The next
  // frame announces that it is full.
  frame(200);
  frame(1);
  expect(full).toHaveBeenCalledExactlyOnceWith(view);
  // This frame is still drawn with it, before what was loaded opens.
  expect(view.isShow()).toBe(true);
  // Lets the queued microtask run, which hides the view.
  await Promise.resolve();
  expect(view.isShow()).toBe(false);
});
