import type { DisplayNode } from './DisplayNode';
import { clamp, contains, type Point } from './geometry';
import { NodeEvent } from './NodeEvent';

/** Returns the deepest, topmost interactive node at a point in the space of `node`'s parent. */
export function hitTest(node: DisplayNode, x: number, y: number): DisplayNode | null {
  if (isClosedAt(node, x, y)) return null;
  const at = node.fromParent({ x, y });
  const hitsSelf = node.hitsSelf(at.x, at.y);
  if (node.hitTestPrior && !node.mouseThrough && !hitsSelf) return null;
  const { children } = node;
  for (let i = children.length - 1; i >= 0; i--) {
    const child = children[i]!;
    const hit = child.masked ? null : hitTest(child, at.x, at.y);
    if (hit) return hit;
  }
  return hitsSelf && node.mouseEnabled ? node : null;
}

/**
 * Like `hitTest`, for a finger on the stage: a button that is smaller than `size` points is also hit close to it, unless
 * the finger is on another button.
 */
export function hitTestFinger(stage: DisplayNode, x: number, y: number, size: number): DisplayNode | null {
  const hit = hitTest(stage, x, y);
  const buttons: DisplayNode[] = [];
  collectButtons(stage, x, y, hit, buttons);
  const pressed = buttonOf(hit);
  let nearest = hit;
  let distance = Number.POSITIVE_INFINITY;
  for (const button of buttons) {
    const { width, height } = button;
    const middle = button.localToGlobal({ x: width / 2, y: height / 2 });
    const corner = button.localToGlobal({ x: width, y: height });
    const [halfWidth, halfHeight] = [Math.abs(corner.x - middle.x), Math.abs(corner.y - middle.y)];
    // At the edge of the stage there is only room on one side.
    const right = Math.abs(x - clamp(middle.x, size / 2, stage.width - size));
    const down = Math.abs(y - clamp(middle.y, size / 2, stage.height - size));
    const isNear = right <= Math.max(halfWidth, size / 2) && down <= Math.max(halfHeight, size / 2);
    const isSmall = halfWidth > 0 && halfHeight > 0 && Math.min(halfWidth, halfHeight) < size / 2;
    const away = Math.hypot(right, down);
    if (!isNear || !isSmall || away >= distance || (pressed && !isOn(pressed, middle))) continue;
    nearest = button;
    distance = away;
  }
  return nearest;
}

/** Adds the buttons that are drawn above `hit` and not clipped at the point. Returns whether it has come to `hit`. */
function collectButtons(
  node: DisplayNode,
  x: number,
  y: number,
  hit: DisplayNode | null,
  buttons: DisplayNode[],
): boolean {
  if (isClosedAt(node, x, y)) return false;
  const at = node.fromParent({ x, y });
  const { children } = node;
  for (let i = children.length - 1; i >= 0; i--) {
    const child = children[i]!;
    if (!child.masked && collectButtons(child, at.x, at.y, hit, buttons)) return true;
  }
  if (node === hit) return true;
  if (node.mouseEnabled && node.has(NodeEvent.CLICK)) buttons.push(node);
  return false;
}

function buttonOf(node: DisplayNode | null): DisplayNode | null {
  for (let at = node; at; at = at.parent) if (at.has(NodeEvent.CLICK)) return at;
  return null;
}

function isOn(node: DisplayNode, point: Point): boolean {
  const at = node.globalToLocal(point);
  return node.hitsSelf(at.x, at.y);
}

/** Whether nothing in the node can be hit at a point in its parent's space. */
function isClosedAt(node: DisplayNode, x: number, y: number): boolean {
  if (!node.visible || node.mouseDisabled) return true;
  const { scrollRect, mask } = node;
  if (scrollRect) {
    const at = node.fromParent({ x, y });
    if (!contains(scrollRect, at.x, at.y)) return true;
  }
  return mask !== null && !isInMask(node, mask, x, y);
}

function isInMask(node: DisplayNode, mask: DisplayNode, x: number, y: number): boolean {
  const above = node.parent;
  const inMask = mask.globalToLocal(above ? above.localToGlobal({ x, y }) : { x, y });
  return contains(mask.ownBounds(), inMask.x, inMask.y);
}
