/*
 * Dresses the factory road with scattered props and evenly spaced rows, then hands the whole list
 * to `roadMap`. In the rows, the index gives each piece a seed of its own.
 */
import type { Item } from './plan';
import { hurdleOf, roadMap, scatter } from './road';

const along = scatter(33);

/** Lines that still run, though nobody knows what for. */
export const factoryItems: readonly Item[] = [
  hurdleOf('pipe', 0),
  ...[2, 18, 34, 50, 66, 82].map((z, index): Item => ({ kind: 'hall', x: 13, z, seed: index + 1 })),
  ...[-2, 12, 26, 40, 54, 68, 82].map((z, index): Item => ({ kind: 'pipes', x: 6.6, z, yaw: 90, seed: index + 1 })),
  ...along('tank', 6, 3.4, 4.4, { yaw: 0, size: 1 }),
  ...along('crates', 9, 1.4, 2.6),
  ...along('crates', 6, -19, -16.8),
  ...along('barrel', 12, 0.9, 3),
  ...along('barrel', 10, -19, -16.2),
  ...along('lamp', 7, 1, 1.1, { yaw: 90, size: 1 }),
  ...[4, 16, 28, 40, 52, 64, 76].map((z, index): Item => ({ kind: 'fence', x: -16.2, z, yaw: 90, seed: index + 1 })),
];

/**
 * The id is also `fieldMapIds[3]`, the idle map of the factory chapter.
 */
export const factoryMap = roadMap(403105, factoryItems);
