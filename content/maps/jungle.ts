/*
 * Fills both sides of the jungle road with scattered plants and rocks, adds wrecks, ruins and a
 * sign at fixed places, and passes everything to `roadMap`. The `giant` and `palm` calls use
 * positive limits only, while those with negative limits hold lower growth and rocks, mostly
 * scaled to 0.7 or 0.8.
 */
import type { Item } from './plan';
import { hurdleOf, roadMap, scatter } from './road';

const along = scatter(7);

/** Nothing here stands on the road itself: who fights needs room. Towards the camera everything stays low. */
export const jungleItems: readonly Item[] = [
  hurdleOf('trunk', 8),
  ...along('giant', 10, 3.4, 7),
  ...along('giant', 11, 10, 17),
  ...along('palm', 12, 2, 5),
  ...along('fern', 26, 0.8, 4),
  ...along('fern', 20, -20, -16),
  ...along('mushroom', 11, 0.8, 3),
  ...along('mushroom', 6, -19, -16.4, { size: 0.8 }),
  ...along('rock', 12, 1, 5),
  ...along('rock', 9, -21, -16.6, { size: 0.7 }),
  ...along('bush', 22, 1.2, 6),
  ...along('bush', 26, -26, -16.8, { size: 0.8 }),
  { kind: 'wreck', x: 2.2, z: 27, yaw: 24, seed: 1 },
  { kind: 'wreck', x: -17.4, z: 51, yaw: 160, seed: 2 },
  { kind: 'wreck', x: 2.6, z: 71, yaw: -30, seed: 3 },
  { kind: 'ruin', x: 8.4, z: 35, yaw: 90, seed: 1 },
  { kind: 'ruin', x: 8.8, z: 56, yaw: 80, seed: 2 },
  { kind: 'ruin', x: -6, z: 92, yaw: 0, seed: 3 },
  { kind: 'sign', x: 1.3, z: 10, yaw: 60 },
];

/**
 * The id is also `fieldMapIds[1]`, the idle map of the jungle chapter.
 */
export const jungleMap = roadMap(402105, jungleItems);
