import { type DisplayNode, type EaseFn, Tween } from '#engine';

/** Grows a node and lets it shrink back to its size. */
export function swell(node: DisplayNode, size: number, ms: number, backMs = ms, ease?: EaseFn): void {
  Tween.clearAll(node);
  node.scale(1, 1);
  Tween.to(node, { scaleX: size, scaleY: size }, ms, ease, () => Tween.to(node, { scaleX: 1, scaleY: 1 }, backMs));
}
