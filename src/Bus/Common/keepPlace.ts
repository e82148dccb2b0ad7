import type { DisplayNode } from '#engine';

/** Changes a node's pivot or anchor without moving the node on screen. */
export function keepPlace(node: DisplayNode, change: () => void): void {
  const before = node.toParent({ x: 0, y: 0 });
  change();
  const after = node.toParent({ x: 0, y: 0 });
  node.pos(node.x + before.x - after.x, node.y + before.y - after.y);
}
