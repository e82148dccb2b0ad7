import type { DisplayNode } from './DisplayNode';
import { contains } from './geometry';

/** Returns the deepest, topmost interactive node at a point in the space of `node`'s parent. */
export function hitTest(node: DisplayNode, x: number, y: number): DisplayNode | null {
  if (!node.visible || node.mouseDisabled) return null;
  const at = node.fromParent({ x, y });
  if (node.scrollRect && !contains(node.scrollRect, at.x, at.y)) return null;
  if (node.mask && !isInMask(node, node.mask, x, y)) return null;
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

function isInMask(node: DisplayNode, mask: DisplayNode, x: number, y: number): boolean {
  const above = node.parent;
  const inMask = mask.globalToLocal(above ? above.localToGlobal({ x, y }) : { x, y });
  return contains(mask.ownBounds(), inMask.x, inMask.y);
}
