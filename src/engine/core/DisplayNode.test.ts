/*
 * Checks how display nodes order, place, convert, destroy and report themselves, without a
 * renderer. The tests build a small tree, change it and read the result at once, since layout and
 * ordering are synchronous. Those about frames, timers and the change list use the shared `stage`,
 * advance it by hand and destroy their nodes, which would otherwise stay in the tree for later
 * tests.
 */
import { expect, test } from 'vitest';
import { DisplayNode, NodeEvent, Script, stage, Tween, timer } from './index';

const named = (name: string, zOrder = 0) => Object.assign(new DisplayNode(), { name, zOrder });
const names = (node: DisplayNode) => node.children.map(({ name }) => name).join('');

test('children stand in drawing order: by z-order, then as added', () => {
  const box = new DisplayNode();
  box.addChildren(named('a'), named('top', 1000), named('b'), named('low', -1));
  expect(names(box)).toBe('lowabtop');
  // The index gives way to the z-order: "c" has 0 and is moved on past "low" with -1, to index 1.
  box.addChildAt(named('c'), 0);
  expect(names(box)).toBe('lowcabtop');
  box.getChildByName('c')!.zOrder = 5;
  expect(names(box)).toBe('lowabctop');
  // Adding a child again moves it to the end, then back below higher z-orders: "a" passes "b" but
  // stays under "c" with 5 and "top" with 1000.
  box.addChild(box.getChildByName('a')!);
  expect(names(box)).toBe('lowbactop');
});

test('a child leaves its old parent, and a node cannot be added to its own child', () => {
  const [from, to, child] = [named('from'), named('to'), named('child')];
  from.addChild(child);
  to.addChild(child);
  expect([names(from), names(to), child.parent]).toEqual(['', 'child', to]);
  expect(() => child.addChild(to)).toThrow();
  to.addChild(from).addChild(named('deep'));
  expect(to.find('from/deep')?.name).toBe('deep');
  // Each step of a path looks at direct children only, and "deep" is a grandchild.
  expect(to.find('deep')).toBeNull();
  expect(to.findDeep('deep')?.name).toBe('deep');
});

const makeParent = () => new DisplayNode().size(200, 100);

// The parent is 200 × 100 and the node 40 × 20. A width between edges is 200 - 10 - 20 = 170. A
// least width of 300 exceeds the parent by 100, half on each side, so x is -50. Scaled by 2 the
// node is 80 wide, so its right edge touches at x 120. With an anchor, x is the place of the
// anchor: 100 + 5 = 105.
test.each<[string, Partial<DisplayNode>, Partial<DisplayNode>]>([
  ['left and right give the width', { left: 10, right: 20 }, { x: 10, width: 170 }],
  ['a least width hangs over both edges', { left: 0, right: 0, centerX: 0, minWidth: 300 }, { x: -50, width: 300 }],
  ['top and bottom give the height', { top: 0, bottom: 0 }, { y: 0, height: 100 }],
  ['right places the scaled node at the right edge', { right: 0, scaleX: 2 }, { x: 120 }],
  [
    'centerX and centerY centre the node, whatever its anchor',
    { centerX: 5, anchorX: 0.5, centerY: 0 },
    { x: 105, y: 40 },
  ],
  ['NaN removes a value', { right: 0, bottom: Number.NaN }, { x: 160, y: 0 }],
])('relative layout: %s', (_name, given, expected) => {
  const node = new DisplayNode().size(40, 20);
  Object.assign(node, given);
  makeParent().addChild(node);
  expect(node).toMatchObject(expected);
});

test('a relative layout follows the size of the parent at once, also in nested nodes', () => {
  const parent = makeParent();
  const middle = Object.assign(parent.addChild(new DisplayNode()), { left: 0, right: 0 });
  const inner = Object.assign(middle.addChild(new DisplayNode()).size(10, 10), { right: 0 });
  const sizes: number[] = [];
  // The event comes after the children are placed, so the listener already sees the inner node at
  // 300 - 10 = 290.
  middle.on(NodeEvent.RESIZE, null, () => sizes.push(inner.x));
  parent.width = 300;
  expect(sizes).toEqual([290]);
});

test('a centred anchor and a move by half the size leave a node in place', () => {
  const node = new DisplayNode().size(40, 20).pos(100, 50);
  const before = node.getBounds();
  // The move is half of 40 × 20, which makes up for the shift of the anchor.
  Object.assign(node, { anchorX: 0.5, anchorY: 0.5 }).pos(120, 60);
  expect(node.getBounds()).toEqual(before);
});

test('points are converted to the stage and back through rotation, scale, pivot and clip', () => {
  const outer = new DisplayNode().pos(100, 50).scale(2);
  outer.rotation = 90;
  const inner = outer.addChild(new DisplayNode().pos(10, 0));
  inner.scrollRect = { x: 0, y: 30, width: 50, height: 50 };
  inner.pivotX = 5;
  // The pivot takes 5 from x and the clip 30 from y, which leaves (10, 0). The inner position
  // makes it (20, 0), the scale (40, 0), the rotation (0, 40) and the outer position (100, 90).
  const point = inner.localToGlobal({ x: 15, y: 30 });
  expect(point.x).toBeCloseTo(100);
  expect(point.y).toBeCloseTo(90);
  const back = inner.globalToLocal(point);
  expect(back.x).toBeCloseTo(15);
  expect(back.y).toBeCloseTo(30);
});

test('destroying a node also ends its children, scripts, timers, tweens and listeners', () => {
  const log: string[] = [];
  class Note extends Script {
    override onDisable() {
      log.push('disable');
    }
    override onDestroy() {
      log.push('destroy');
    }
  }
  const box = stage.addChild(new DisplayNode());
  const child = box.addChild(new DisplayNode());
  child.addComponent(Note);
  const late = () => log.push('late');
  timer.loop(1, child, late);
  timer.callLater(child, late);
  Tween.to(child, { x: 5 }, 1, null, late);
  child.on('any', null, late);
  // The box leaves the stage before its scripts are removed, which is why "disable" comes before
  // "destroy".
  box.destroy();
  // Gives any surviving timer or tween the chance to log "late".
  stage.update(10);
  child.event('any');
  expect(log).toEqual(['disable', 'destroy']);
  expect([box.destroyed, child.destroyed, stage.contains(box)]).toEqual([true, true, false]);
  // A destroyed node is handed back without being added.
  expect(stage.addChild(child).parent).toBeNull();
});

test('a node counts as drawn only if all its parents are visible', () => {
  const box = stage.addChild(new DisplayNode());
  const child = box.addChild(new DisplayNode());
  expect(child.wasDrawn).toBe(false);
  stage.update(16);
  expect(child.wasDrawn).toBe(true);
  box.visible = false;
  // Hiding alone changes nothing yet: the child's frame number still equals that of the last drawn
  // frame. The next update skips the hidden subtree, so the number falls behind.
  expect(child.wasDrawn).toBe(true);
  stage.update(16);
  expect(child.wasDrawn).toBe(false);
  box.destroy();
});

test('a changed node is listed once for the renderer, and only while it is on the stage', () => {
  const take = () => {
    const nodes = stage.changed.splice(0);
    // Also resets the flag that marks a node as listed; without this it would never be listed
    // again.
    for (const node of nodes) node.changes = 0;
    return nodes;
  };
  // Drops what earlier tests have left on the list of the shared stage.
  take();
  const node = new DisplayNode();
  node.x = 5;
  expect(take()).toEqual([]);
  stage.addChild(node);
  node.x = 6;
  // The stage is listed for its new child. The node is listed once, although x was also changed
  // before it was added.
  expect(take()).toEqual([stage, node]);
  node.removeSelf();
  node.y = 3;
  expect(take()).toEqual([stage]);
  stage.addChild(node);
  // The change of y was kept while the node was off the stage, and joining the stage lists it.
  expect(take()).toEqual([stage, node]);
  // These are the values that the node already has, so nothing is marked.
  Object.assign(node, { x: 6, y: 3, scaleX: 1, rotation: 0, pivotX: 0, pivotY: 0 });
  expect(take()).toEqual([]);
  node.destroy();
});

test('children share the extra height of their parent, and give it back', () => {
  const page = Object.assign(new DisplayNode(), { layoutHeight: 1000, height: 1000 });
  const panel = page.addChild(Object.assign(new DisplayNode(), { y: 100, height: 400, sink: 0.25, grow: 0.5 }));
  const button = panel.addChild(Object.assign(new DisplayNode(), { y: 300, sink: 1 }));
  const placesAt = (height: number) => {
    page.height = height;
    return [panel.y, panel.height, button.y];
  };
  // The extra height is 200: the panel sinks by a quarter of it to 150 and grows by half of it to
  // 500. The button sinks by all of the panel's extra 100, to 400.
  expect(placesAt(1200)).toEqual([150, 500, 400]);
  // A page lower than its layout height has no extra to share, so the original values return.
  expect(placesAt(900)).toEqual([100, 400, 300]);
});
