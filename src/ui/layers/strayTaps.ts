import { Box, set, stage, timer } from '#engine';

const GRACE_MS = 300;

/**
 * Catches all taps for a moment. Call it when a screen closes that players tap through quickly: their last tap would
 * otherwise press a button behind it, or send the leader away.
 */
export function catchStrayTaps(): void {
  const cover = set(new Box(), { width: stage.width, height: stage.height, mouseEnabled: true });
  stage.addChild(cover);
  timer.once(GRACE_MS, cover, () => cover.destroy());
}
