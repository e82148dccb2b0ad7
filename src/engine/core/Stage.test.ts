/*
 * Resizes a stage of its own to various windows and checks its size, its canvas and the conversion
 * of points, then checks the order of work within one frame. The stage is reused, so each test
 * sets the modes it depends on.
 */
import { afterEach, expect, test } from 'vitest';
import { NodeEvent, Script, Stage, Tween, timer } from './index';

const stage = new Stage();
afterEach(() => {
  stage.offAll();
});

// The columns are settings, window size, stage size and canvas. In the first row the scale is
// min(1500 / 750, 1334 / 1334) = 1, which leaves (1500 - 750) / 2 = 375 on each side. The long
// phone has scale 0.5, so its height of 812 makes 1624 stage points.
test.each<[string, Partial<Stage>, [number, number], [number, number], Partial<Stage['canvas']>]>([
  ['showall shows the whole stage', {}, [1500, 1334], [750, 1334], { x: 375, y: 0, scale: 1 }],
  [
    'alignH and alignV move the stage to an edge',
    { alignH: 'left', alignV: 'bottom' },
    [375, 1000],
    [750, 1334],
    { x: 0, y: 333, scale: 0.5 },
  ],
  ['a long phone gets a higher stage', { scaleMode: 'fixedauto' }, [375, 812], [750, 1624], { scale: 0.5, y: 0 }],
  ['a tablet gets a wider stage', { scaleMode: 'fixedauto' }, [1000, 1334], [1000, 1334], { scale: 1, x: 0 }],
  [
    'a phone on its side shows the stage in the middle',
    { scaleMode: 'fixedauto' },
    [1500, 667],
    [750, 1334],
    { scale: 0.5, x: 562.5 },
  ],
  [
    'a horizontal stage is rotated',
    { screenMode: 'horizontal' },
    [1334, 1500],
    [750, 1334],
    { turned: true, width: 1334, height: 750 },
  ],
])('the stage fits the window: %s', (_name, settings, window, size, canvas) => {
  const defaults = { scaleMode: 'showall', alignH: 'center', alignV: 'middle', screenMode: 'none' };
  // The defaults go first, so that no setting of an earlier row remains.
  Object.assign(stage, defaults, settings);
  let resized = 0;
  stage.on(NodeEvent.RESIZE, null, () => resized++);
  stage.resizeTo(...window);
  expect([stage.width, stage.height]).toEqual(size);
  expect(stage.canvas).toMatchObject(canvas);
  expect(resized).toBe(1);
});

test('window points are converted to stage points, also on a rotated stage', () => {
  Object.assign(stage, { scaleMode: 'showall', screenMode: 'none', alignH: 'center', alignV: 'middle' });
  stage.resizeTo(1500, 1334);
  expect(stage.fromWindow(385, 20)).toEqual({ x: 10, y: 20 });
  stage.screenMode = 'horizontal';
  stage.resizeTo(1334, 1500);
  // The stage's upper left corner is the canvas's upper right one.
  expect(stage.fromWindow(1334, 375)).toEqual({ x: 0, y: 0 });
  // On the turned stage x runs down the window and y runs to the left: 395 - 375 = 20 and 1334 -
  // 1324 = 10.
  expect(stage.fromWindow(1324, 395)).toEqual({ x: 20, y: 10 });
});

test('a frame runs timers, scripts, tweens and late calls, in this order', () => {
  const log: string[] = [];
  class Note extends Script {
    override onUpdate() {
      log.push('script');
    }
    override onLateUpdate() {
      log.push('late script');
    }
  }
  // The callbacks are registered in another order than they run in, so the log proves the order of
  // the frame itself.
  const script = stage.addComponent(Note);
  Tween.to({ x: 0 }, { x: 1, update: () => log.push('tween') }, 0);
  timer.callLater(null, () => log.push('late call'));
  timer.frameOnce(1, null, () => log.push('timer'));
  stage.update(16);
  // Scripts are updated from one shared set, so this one must be removed.
  script.destroy();
  expect(log).toEqual(['timer', 'script', 'tween', 'late script', 'late call']);
});
