/*
 * Feeds raw coordinates to the router of the shared stage and checks which nodes get which events.
 * Nodes built by `pad` write their name and the event kind to one log, and `taken` reads and
 * empties it, so each expectation covers only what happened since the last one. Touch id 0 is the
 * mouse, which hits exactly what it points at, while other ids are fingers with a wider reach. The
 * stage and its router outlive each test, so the nodes, stage listeners and the mouse's touch are
 * dropped after each one.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import { DisplayNode, MOUSE_ID, NodeEvent, type NodePointerEvent, stage } from './index';

const { pointer } = stage;
let log: string[];

/** Creates a 100 × 100 node that records the given events. */
function pad(name: string, x: number, ...kinds: string[]): DisplayNode {
  const node = new DisplayNode().size(100, 100).pos(x, 0);
  node.name = name;
  // The kinds are logged in the order of the events, not of this list. A kind that is not listed
  // here leaves no trace in the log.
  for (const kind of kinds) node.on(kind, null, (event: NodePointerEvent) => log.push(`${name} ${event.kind}`));
  return node;
}

/**
 * Uses the mouse and passes no time, so the time is NaN and the click can never count as the
 * second of a double tap.
 */
const click = (x: number, y = 10) => {
  pointer.press(x, y);
  pointer.release(x, y);
};
const taken = () => log.splice(0);

beforeEach(() => {
  log = [];
});
afterEach(() => {
  // A press that a failed test left open would make the router ignore other pointers in the next
  // test. Cancelling ends it without a click.
  pointer.cancel();
  pointer.leave();
  // Iterates over a copy, so the loop does not depend on how `destroy` changes the list of
  // children.
  for (const child of [...stage.children]) child.destroy();
  stage.offAll();
});

test('events start at the deepest node and bubble up until one stops them', () => {
  const outer = stage.addChild(pad('outer', 0, NodeEvent.CLICK, NodeEvent.UP));
  const inner = outer.addChild(pad('inner', 0, NodeEvent.CLICK, NodeEvent.UP));
  stage.on(NodeEvent.CLICK, null, ({ stageX, target }: NodePointerEvent) => log.push(`stage ${stageX} ${target.name}`));
  // Stops only the UP event. CLICK is a new event with its own stopped flag, so it still bubbles
  // to `outer` and the stage.
  inner.on(NodeEvent.UP, null, (event: NodePointerEvent) => event.stopPropagation());
  click(10);
  expect(taken()).toEqual(['inner up', 'inner click', 'outer click', 'stage 10 inner']);
});

test('a tap goes to the button that contains both the press and the release', () => {
  const box = stage.addChild(pad('box', 0, NodeEvent.CLICK).size(300, 100));
  box.addChild(pad('a', 0, NodeEvent.CLICK));
  box.addChild(pad('b', 100, NodeEvent.CLICK, NodeEvent.UP));
  // The picture has no listener of its own, so it must be enabled to be hit. A press on it counts
  // for `box`, the button around it.
  box.addChild(pad('picture', 200)).mouseEnabled = true;
  pointer.press(210, 10);
  pointer.release(110, 10);
  // The release is over `b`, but `b` was not pressed, so it gets neither UP nor CLICK. Only `box`
  // and the stage were under the pointer both times.
  expect(taken()).toEqual(['box click']);
  pointer.press(10, 10);
  pointer.release(210, 10);
  // The press belongs to button `a`, which is not under the release. The shared parent `box` gets
  // no click instead.
  expect(taken()).toEqual([]);
  pointer.press(10, 10);
  pointer.release(2000, 10);
  // The release at 2000 has already ended the press, so this one is ignored although it is back
  // over `a`.
  pointer.release(10, 10);
  expect(taken()).toEqual([]);
});

test('a window blocks clicks on nodes below it, unless mouseThrough lets them pass', () => {
  stage.addChild(pad('below', 0, NodeEvent.CLICK));
  const window = stage.addChild(pad('window', 0));
  click(10);
  expect(taken()).toEqual(['below click']);
  // The first click passed through the window while nothing in it listened. With a listening child
  // it blocks its whole area, even at 10, where the button does not reach.
  window.addChild(pad('button', 50, NodeEvent.CLICK));
  click(10);
  expect(taken()).toEqual([]);
  window.mouseThrough = true;
  click(10);
  click(60);
  expect(taken()).toEqual(['below click', 'button click']);
  // The next two clicks are checked together: exactly one of them reaches the node below, and the
  // button gets neither.
  window.graphics.drawRect(0, 0, 20, 20, '#fff');
  click(10);
  window.mouseEnabled = false;
  click(60);
  expect(taken()).toEqual(['below click']);
});

test('a node is not hit where a clip or a mask hides it', () => {
  const node = stage.addChild(pad('node', 0, NodeEvent.CLICK));
  node.scrollRect = { x: 20, y: 0, width: 40, height: 100 };
  click(10);
  click(60);
  expect(taken()).toEqual(['node click']);
  node.scrollRect = null;
  const mask = new DisplayNode();
  mask.graphics.drawRect(0, 0, 30, 100, '#fff');
  node.mask = mask;
  // The mask moves with its node and now covers 100 to 130 on the stage, so 110 hits and 140
  // misses.
  node.x = 100;
  click(110);
  click(140);
  expect(taken()).toEqual(['node click']);
});

test('over and out go to each node that the pointer reaches or leaves', () => {
  const box = stage.addChild(pad('box', 0, NodeEvent.OVER, NodeEvent.OUT).size(300, 100));
  box.addChild(pad('a', 0, NodeEvent.OVER, NodeEvent.OUT));
  pointer.move(10, 10);
  // At 200 the pointer has left `a` but is still in `box`, so `box` hears nothing until the
  // pointer leaves the stage.
  pointer.move(200, 10);
  pointer.leave();
  expect(taken()).toEqual(['a over', 'box over', 'a out', 'box out']);
});

test('a window that closes at the release gets no click, and neither does the node below it', () => {
  stage.addChild(pad('below', 0, NodeEvent.CLICK));
  const window = stage.addChild(pad('window', 0, NodeEvent.CLICK));
  // UP goes out before CLICK, along the same list of nodes. The closed window is skipped for
  // CLICK, and `below` was never in that list, because the hit test ran while the window still
  // covered it.
  window.on(NodeEvent.UP, null, () => window.removeSelf());
  click(10);
  expect(taken()).toEqual([]);
});

test('only one finger counts unless multiTouch is set', () => {
  stage.addChild(pad('a', 0, NodeEvent.DOWN, NodeEvent.UP));
  stage.addChild(pad('b', 100, NodeEvent.DOWN, NodeEvent.UP));
  const both = () => {
    pointer.press(10, 10, 1);
    // Without multiTouch this press is dropped while finger 1 is down. Finger 2 then has no touch,
    // so its release does nothing either.
    pointer.press(110, 10, 2);
    pointer.release(10, 10, 1);
    pointer.release(110, 10, 2);
    pointer.leave(1);
    pointer.leave(2);
  };
  both();
  expect(taken()).toEqual(['a down', 'a up']);
  pointer.multiTouch = true;
  both();
  // Reset before the expectation, so that a failure does not leave it on for the tests that
  // follow.
  pointer.multiTouch = false;
  expect(taken()).toEqual(['a down', 'b down', 'a up', 'b up']);
});

test('a dragged node follows the pointer within its area until the release', () => {
  const parent = stage.addChild(new DisplayNode().scale(2));
  const node = parent.addChild(pad('node', 0, NodeEvent.DRAG_START, NodeEvent.DRAG_MOVE, NodeEvent.DRAG_END));
  // The drag starts inside the DOWN event and takes its grip from there: stage point 10 is 5 in
  // the parent, which is scaled by 2.
  node.on(NodeEvent.DOWN, null, () => node.startDrag({ x: 0, y: 0, width: 50, height: 0 }));
  pointer.press(10, 10);
  pointer.move(30, 40);
  // Stage point (30, 40) is (15, 20) in the parent. Minus the grip of 5 that gives (10, 15), and
  // the area's height of 0 holds y at 0.
  expect([node.x, node.y]).toEqual([10, 0]);
  pointer.move(500, 10);
  pointer.release(500, 10);
  pointer.move(10, 10);
  // At 500 the node would be at 250 - 5 = 245, which is clamped to 50. The move after the release
  // no longer affects it.
  expect([node.x, node.y]).toEqual([50, 0]);
  expect(taken()).toEqual(['node dragstart', 'node dragmove', 'node dragmove', 'node dragend']);
});

test.each([
  { second: 'at once', x: 12, time: 150, closes: false },
  { second: 'later', x: 12, time: 600, closes: true },
  { second: 'elsewhere', x: 90, time: 150, closes: true },
])('a second tap $second closes a mask that the first tap has opened: $closes', ({ x, time, closes }) => {
  // The mask only logs its click and stays open, so a logged click stands for closing.
  const mask = Object.assign(pad('mask', 0, NodeEvent.CLICK), { ignoresSecondTap: true });
  stage.addChild(pad('button', 0)).on(NodeEvent.CLICK, null, () => stage.addChild(mask));
  pointer.press(10, 10);
  pointer.release(10, 10, 0, 0);
  pointer.press(x, 10);
  // The first tap was at x 10 and time 0. A tap is swallowed if it comes within 350 ms and 40
  // points of it: 12 at 150 ms is, while 600 ms is too late and 90 is 80 points away.
  pointer.release(x, 10, 0, time);
  expect(taken()).toEqual(closes ? ['mask click'] : []);
});

test('a finger beside a small button holds it while it trembles, and lets go of it when it slides away', () => {
  const kinds = [NodeEvent.DOWN, NodeEvent.OUT, NodeEvent.CLICK];
  stage.addChild(pad('add', 100, ...kinds).size(20, 20));
  pointer.press(96, 10, 7);
  // Only 3 points from the press, so the router keeps the pressed nodes, although 93 lies outside
  // the button, which starts at 100.
  pointer.move(93, 10, 7);
  expect(taken()).toEqual(['add down']);
  // Now 36 points from the press, so the exact hit test applies again and the button gets OUT.
  pointer.move(60, 10, 7);
  pointer.release(60, 10, 7);
  expect(taken()).toEqual(['add out']);
});

/** The buttons of one page by name: x, y, width and height. A finger needs 32 points. */
const buttons: Readonly<Record<string, readonly [number, number, number, number]>> = {
  add: [200, 0, 20, 20],
  buy: [235, 0, 20, 20],
  fold: [0, 300, 10, 40],
  task: [10, 300, 200, 30],
  upper: [300, 300, 100, 20],
  lower: [300, 320, 100, 20],
  arrow: [500, 300, 24, 24],
  icon: [524, 290, 50, 50],
};

// The last two columns name the node that gets the click, or are empty if none does. For example,
// 225 is 5 points from `add`, which ends at 220, and 10 from `buy`, which starts at 235, so a
// finger presses `add` while the mouse hits the page.
test.each<[where: string, x: number, y: number, finger: string, mouse: string]>([
  ['beside a small button', 195, 10, 'add', 'page'],
  ['on the line where it ends', 220, 10, 'add', 'page'],
  ['too far from it', 180, 10, 'page', 'page'],
  ['between two, nearer to the first', 225, 10, 'add', 'page'],
  ['between two, nearer to the second', 230, 10, 'buy', 'page'],
  ['at the edge of the screen, on the rim of a long neighbour', 25, 310, 'fold', 'task'],
  ['on the neighbour itself', 40, 310, 'task', 'task'],
  ['at the rim of the upper of two low buttons', 305, 318, 'upper', 'upper'],
  ['at the rim of the lower one', 305, 322, 'lower', 'lower'],
  ['on the rim of a large neighbour', 526, 312, 'arrow', 'icon'],
  ['well on the large neighbour', 535, 312, 'icon', 'icon'],
  ['beside a button that is clipped', 498, 10, 'page', 'page'],
  ['beside a button that a window covers', 625, 10, '', ''],
])('a finger %s presses what it is meant for, and the mouse what it points at', (_, x, y, ...expected) => {
  const page = stage.addChild(pad('page', 0, NodeEvent.CLICK).size(700, 700));
  for (const [name, [left, top, width, height]] of Object.entries(buttons)) {
    page.addChild(pad(name, left, NodeEvent.CLICK).pos(left, top).size(width, height));
  }
  const clipped = page.addChild(new DisplayNode().pos(400, 0).size(100, 100));
  clipped.scrollRect = { x: 0, y: 0, width: 100, height: 100 };
  // Lies at 505 to 525 on the stage, outside the clip that ends at 500. A finger at 498 is only 7
  // points away but must not reach it.
  clipped.addChild(pad('cut off', 105, NodeEvent.CLICK).size(20, 20));
  stage.addChild(pad('covered', 600, NodeEvent.CLICK).size(20, 20));
  // The window has no listeners, so it must be enabled to block. It spans 590 to 690 and covers
  // both the small button and the page.
  stage.addChild(pad('window', 590)).mouseEnabled = true;
  const tap = (touchId: number): string => {
    pointer.press(x, y, touchId);
    pointer.release(x, y, touchId);
    // The first entry is the deepest node. The page's own click follows it in the log when a
    // button was hit.
    return taken()[0]?.replace(' click', '') ?? '';
  };
  expect([tap(7), tap(MOUSE_ID)]).toEqual(expected);
});
