import { clamp } from 'es-toolkit';
import type { DisplayNode } from './DisplayNode';
import { contains, type Point } from './geometry';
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
 * Like `hitTest`, for a finger on the stage: a button that is smaller than `size` points is also hit close to it. A
 * larger button beside it gives up its rim for that, but keeps `size` points around its middle.
 */
export function hitTestFinger(stage: DisplayNode, x: number, y: number, size: number): DisplayNode | null {
  const hit = hitTest(stage, x, y);
  const pressed = buttonOf(hit);
  const pressedPlace = pressed && placeOf(pressed);
  let nearest = hit;
  let distance = Number.POSITIVE_INFINITY;
  for (const button of buttonsIn(stage)) {
    const place = placeOf(button);
    const { halfWidth, halfHeight } = place;
    // At the edge of the stage there is only room on one side.
    const isNear =
      Math.abs(x - clamp(place.x, size / 2, stage.width - size / 2)) <= Math.max(halfWidth, size / 2) &&
      Math.abs(y - clamp(place.y, size / 2, stage.height - size / 2)) <= Math.max(halfHeight, size / 2);
    const beside = Math.max(0, Math.abs(x - place.x) - halfWidth);
    const above = Math.max(0, Math.abs(y - place.y) - halfHeight);
    const away = Math.hypot(beside, above);
    // A button that is under the finger without being hit is covered there.
    if (!isNear || away >= distance || isOn(button, { x, y })) continue;
    const isOnRim =
      !pressedPlace ||
      ((beside === 0 || Math.abs(x - pressedPlace.x) > size / 2) &&
        (above === 0 || Math.abs(y - pressedPlace.y) > size / 2));
    if (!isOnRim && !isOn(pressed!, place)) continue;
    if (buttonOf(hitTest(stage, place.x, place.y)) !== button) continue;
    nearest = button;
    distance = away;
  }
  return nearest;
}

function* buttonsIn(node: DisplayNode): Generator<DisplayNode> {
  if (!node.visible || node.mouseDisabled) return;
  if (node.mouseEnabled && node.width > 0 && node.height > 0 && isButton(node)) yield node;
  for (const child of node.children) if (!child.masked) yield* buttonsIn(child);
}

/** The middle of a button on the stage, and how far it extends to each side. */
function placeOf(button: DisplayNode): Point & { readonly halfWidth: number; readonly halfHeight: number } {
  const { width, height } = button;
  const { x, y } = button.localToGlobal({ x: width / 2, y: height / 2 });
  const corner = button.localToGlobal({ x: width, y: height });
  return { x, y, halfWidth: Math.abs(corner.x - x), halfHeight: Math.abs(corner.y - y) };
}

const isButton = (node: DisplayNode): boolean => node.has(NodeEvent.CLICK) || node.has(NodeEvent.UP);

/** Returns the node or the nearest of its parents that can be clicked. */
export function buttonOf(node: DisplayNode | null): DisplayNode | null {
  for (let at = node; at; at = at.parent) if (isButton(at)) return at;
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
