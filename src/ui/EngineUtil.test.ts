/*
 * Checks the event and animation helpers on real engine nodes, with mocks as callbacks. The cases
 * cover the order of arguments, replacing and removing listeners, the arithmetic of list widths,
 * and what happens when a target, callback or atlas is missing. The animation test swaps the
 * resource manager midway to play first without and then with a loaded atlas.
 */
import { expect, test, vi } from 'vitest';
import { FrameAnimation, List, NodeEvent, Sprite } from '#engine';
import { setManagers } from '#src/framework/testManagers';
import { EngineUtil } from './EngineUtil';

test('bound events pass their arguments, and a missing target or callback only logs a warning', () => {
  const node = Object.assign(new Sprite(), { name: 'btn' });
  const callback = vi.fn();
  const caller = {};
  EngineUtil.bindClickEvent(node, callback, caller, false, [1], true);
  // Binding again with `replace` set removes the first listener, so one click gives one call.
  EngineUtil.bindClickEvent(node, callback, caller, false, [1], true);
  // `bindUpEvent` takes the arguments before the once flag, `bindUpEventEx` after it. The latter
  // is bound once here, so `[3, 'up']` appears for the first UP only. Bound arguments precede
  // those of the event.
  EngineUtil.bindUpEvent(node, callback, caller, [2]);
  EngineUtil.bindUpEventEx(node, callback, caller, true, [3]);
  for (const kind of [NodeEvent.CLICK, NodeEvent.UP, NodeEvent.UP]) node.event(kind, kind);
  expect(callback.mock.calls).toEqual([
    [1, 'click'],
    [2, 'up'],
    [3, 'up'],
    [2, 'up'],
  ]);
  expect(callback.mock.contexts[0]).toBe(caller);

  const warn = vi.spyOn(ELog, 'w');
  EngineUtil.bindDragMoveEvent(node, null);
  EngineUtil.removeClickEvent(null, callback);
  expect(warn.mock.calls).toEqual([
    ['绑定失效,目标:btn,拖拽回调:null'],
    [`绑定失效,目标:null,移除事件回调:${callback}`],
  ]);
  warn.mockRestore();
});

test('removeClickEvent can also remove all other click listeners', () => {
  const node = new Sprite();
  const [a, b] = [vi.fn(), vi.fn()];
  EngineUtil.bindClickEvent(node, a);
  EngineUtil.bindClickEvent(node, b);
  EngineUtil.removeClickEvent(node, a);
  expect(node.has(NodeEvent.CLICK)).toBe(true);
  // The sixth argument asks for all click listeners to go, so `b` is removed although only `a` is
  // named.
  EngineUtil.removeClickEvent(node, a, undefined, false, [], true);
  expect(node.has(NodeEvent.CLICK)).toBe(false);
});

// At most five cells of 100 with gaps of 10 are counted. Three items give 3 * 100 + 2 * 10 = 320
// and x = (750 - 320) / 2 = 215; seven are capped at five, giving 540. For none the sum would be
// -10, which is raised to 0.
test.each([
  { count: 0, width: 0, x: 375 },
  { count: 3, width: 320, x: 215 },
  { count: 7, width: 540, x: 105 },
])('a list of $count items is $width wide', ({ count, width, x }) => {
  const list = Object.assign(new List(), { spaceX: 10, itemRender: Sprite });
  const container = new Sprite().size(750, 100);
  EngineUtil.resetListWidth(count, list, 5, 100, container);
  expect([list.width, list.x]).toEqual([width, x]);
});

test('a frame animation calls the latest callback only, or at once without its atlas', () => {
  const animation = new FrameAnimation();
  const [first, second] = [vi.fn(), vi.fn()];
  setManagers({ resMgr: { getRes: () => undefined } });
  EngineUtil.playFrameAnim(animation, 'boom.atlas', 0, 0, false, first);
  expect(first).toHaveBeenCalledOnce();
  setManagers({ resMgr: { getRes: () => ({}) } });
  EngineUtil.playFrameAnim(animation, 'boom.atlas', 0, 0, false, first);
  // Each play drops the previous completion listener, so `first` keeps the single call from the
  // missing atlas. Only an interval above 0 is applied.
  EngineUtil.playFrameAnim(animation, 'boom.atlas', 0, 40, false, second);
  animation.event(NodeEvent.COMPLETE);
  expect([first.mock.calls.length, second.mock.calls.length, animation.interval]).toEqual([1, 1, 40]);
  animation.destroy();
});

test('an event handler can be limited to one kind of event', () => {
  const callback = vi.fn();
  // `once` defaults to true, so it is switched off here to send two events through one handler.
  const handler = EngineUtil.createEventHandler(null, callback, false, NodeEvent.UP);
  handler.runWith([{ kind: NodeEvent.CLICK }, 3]);
  handler.runWith([{ kind: NodeEvent.UP }, 4]);
  expect(callback.mock.calls).toEqual([[{ kind: NodeEvent.UP }, 4]]);
});
