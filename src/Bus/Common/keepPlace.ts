import type { DisplayNode } from '#engine';

/** Changes a node's pivot or anchor and leaves the node where it shows. */
export function keepPlace(node: DisplayNode, change: () => void): void {
  const before = node.toParent({ x: 0, y: 0 });
  change();
  const after = node.toParent({ x: 0, y: 0 });
  node.pos(node.x + before.x - after.x, node.y + before.y - after.y);
}
