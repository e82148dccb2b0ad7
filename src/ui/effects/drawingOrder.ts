import type { DisplayNode } from '#engine';

/** Returns the node that is drawn after this one. `node` must have no children. */
export function nextShown(node: DisplayNode): DisplayNode | null {
  for (let at = node; at.parent; at = at.parent) {
    const { children } = at.parent;
    for (let i = children.indexOf(at) + 1; i < children.length; i++) {
      const found = firstShown(children[i]!);
      if (found) return found;
    }
  }
  return null;
}

/** Returns the first node of a subtree that draws something. */
function firstShown(node: DisplayNode): DisplayNode | null {
  if (!node.visible || node.alpha <= 0) return null;
  if (node.content) return node;
  for (const child of node.children) {
    const found = firstShown(child);
    if (found) return found;
  }
  return null;
}
