import type { DisplayNode } from '#engine';
import { TweenUtil } from '../tween/TweenUtil';

const GAP = 8;
const LIFT_MS = 150;

/** The pivot that each tip has or is on its way to, by where the tips show. */
const shown = new WeakMap<DisplayNode, Map<DisplayNode, number>>();

/**
 * Lifts the tips that still show in a parent, so that the new one covers none of them. The pivot does it: their own way
 * up goes on undisturbed.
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
