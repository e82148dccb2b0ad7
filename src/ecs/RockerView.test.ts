/*
 * Drives a joystick with simulated touches and checks the knob, the view's visibility and the
 * events it emits. One list collects degrees and releases together, so the tests also check their
 * order. Multi-touch is on during a test and turned off afterwards, with the remaining touches
 * cancelled.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import { DisplayNode, stage } from '#engine';
import { RockerView } from './RockerView';

let view: DisplayNode;
let knob: DisplayNode;
let rocker: RockerView;
let events: unknown[];

beforeEach(() => {
  stage.removeChildren();
  view = new DisplayNode();
  view.size(200, 200);
  view.mouseEnabled = false;
  knob = view.addChild(new DisplayNode());
  knob.name = 'barBtn';
  rocker = new RockerView(stage, view, false);
  events = [];
  rocker.on(RockerView.onJoystickMoving, null, ({ degree }: { degree: number }) => events.push(degree));
  rocker.on(RockerView.onJoystickUp, null, () => events.push('up'));
  rocker.onEvents();
  stage.pointer.multiTouch = true;
});
afterEach(() => {
  rocker.offEvents();
  stage.pointer.multiTouch = false;
  for (const touch of [0, 1, 2]) stage.pointer.cancel(touch);
});

// With a radius of 80 the dead zone reaches 40 on both axes, so (30, 30) reports nothing. Up-right
// is 315 + 90 = 405, because the angle isn't wrapped at 360.
test.each([
  { dx: 30, dy: 30, degree: undefined },
  { dx: 50, dy: 0, degree: 90 },
  { dx: 0, dy: 50, degree: 180 },
  { dx: -50, dy: 0, degree: 270 },
  { dx: 0, dy: -50, degree: 360 },
  { dx: 50, dy: -50, degree: 405 },
])('a joystick drag by ($dx, $dy) reports $degree degrees', ({ dx, dy, degree }) => {
  stage.pointer.press(300, 600);
  stage.pointer.move(300 + dx, 600 + dy);
  // A press at (300, 600) minus half of the 200 by 200 view gives (200, 500).
  expect([view.x, view.y, view.visible]).toEqual([200, 500, degree !== undefined]);
  stage.pointer.release(300 + dx, 600 + dy);
  expect(events).toEqual(degree === undefined ? [] : [degree, 'up']);
  expect(view.visible).toBe(false);
});

test('the joystick knob stays in its circle', () => {
  stage.pointer.press(300, 600);
  stage.pointer.move(500, 600);
  // The finger is 200 to the right, but the knob stops at centre 100 plus radius 80.
  expect([knob.x, knob.y]).toEqual([180, 100]);
  stage.pointer.move(350, 610);
  expect([knob.x, knob.y]).toEqual([150, 110]);
});

test('other fingers neither move nor release the joystick', () => {
  // Rejects new presses once the first direction is in the list, so the second finger can't take
  // over the joystick.
  rocker.onEvents(() => events.length === 0);
  stage.pointer.press(300, 600, 1);
  stage.pointer.move(350, 600, 1);
  stage.pointer.press(100, 100, 2);
  stage.pointer.move(100, 300, 2);
  stage.pointer.release(100, 300, 2);
  stage.pointer.leave(2);
  expect(events).toEqual([90]);
  stage.pointer.release(350, 600, 1);
  stage.pointer.leave(1);
  expect(events).toEqual([90, 'up']);
});

test('removing its listeners releases the joystick at once', () => {
  stage.pointer.press(300, 600);
  stage.pointer.move(350, 600);
  rocker.offEvents();
  stage.pointer.move(400, 600);
  expect([events, view.visible]).toEqual([[90, 'up'], false]);
});
