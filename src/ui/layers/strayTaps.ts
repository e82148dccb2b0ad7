import { Box, type DisplayNode, set, stage, timer } from '#engine';

const GRACE_MS = 300;
/** Width and height of the area in which the second tap of a double tap falls, in points. */
const SPREAD = 80;

/**
 * Catches all taps for a moment. Call it when a screen closes that players tap through quickly: their last tap would
 * otherwise press a button behind it, or send the leader away.
 */
export function catchStrayTaps(): void {
  cover({ width: stage.width, height: stage.height });
}

/** Called when a view closes: a double tap on a button that closes it must not press what lies below that button. */
export function catchSecondTap(view: DisplayNode): void {
  const { lastTap } = stage.pointer;
  // Two quick taps on masks may close two popups.
  if (!lastTap || lastTap.node.ignoresSecondTap || !view.contains(lastTap.node)) return;
  cover({ x: lastTap.x - SPREAD / 2, y: lastTap.y - SPREAD / 2, width: SPREAD, height: SPREAD });
}

function cover(area: Partial<Pick<Box, 'x' | 'y' | 'width' | 'height'>>): void {
  const box = stage.addChild(set(new Box(), { ...area, mouseEnabled: true }));
  timer.once(GRACE_MS, box, () => box.destroy());
}
