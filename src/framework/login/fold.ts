import { type DisplayNode, Tween } from '#engine';

const FOLD_MS = 100;

/** Shows a node by growing it to its full height. */
export function unfold(node: DisplayNode): void {
  node.visible = true;
  node.scaleY = 0;
  Tween.clearAll(node);
  Tween.to(node, { scaleY: 1 }, FOLD_MS);
}

export function fold(node: DisplayNode): void {
  Tween.clearAll(node);
  Tween.to(node, { scaleY: 0 }, FOLD_MS, null, () => {
    node.visible = false;
  });
}
