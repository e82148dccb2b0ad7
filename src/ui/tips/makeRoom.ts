import type { DisplayNode } from '#engine';
import { TweenUtil } from '../tween/TweenUtil';

const GAP = 8;
const LIFT_MS = 150;

/** The target pivot of each visible tip, grouped by parent. */
const shown = new WeakMap<DisplayNode, Map<DisplayNode, number>>();

/**
 * Lifts the visible tips in a parent, so that the new one covers none of them. It moves their pivots, which leaves
 * their own rise animation undisturbed.
 */
export function makeRoom(parent: DisplayNode, tip: DisplayNode, gap = GAP): void {
  const lifts = shown.get(parent) ?? new Map<DisplayNode, number>();
  shown.set(parent, lifts);
  for (const [earlier, pivot] of lifts) {
    if (earlier === tip || !earlier.parent) {
      lifts.delete(earlier);
      continue;
    }
    const pivotY = pivot + tip.height + gap;
    lifts.set(earlier, pivotY);
    TweenUtil.to(earlier, { pivotY }, LIFT_MS);
  }
  lifts.set(tip, tip.pivotY);
}
