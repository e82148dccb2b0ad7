/*
 * Scales, turns and then moves solids, so the offset itself stays unscaled.
 */
import type { Solid } from '../kit/Solid';

export const place = (solids: readonly Solid[], x: number, z: number, yaw = 0, size = 1, y = 0): Solid[] =>
  solids.map((solid) => (size === 1 ? solid : solid.scale(size)).turn(0, yaw, 0).move(x, y, z));
