/*
 * Lays out the props of one road map from seeded scatter runs and a few fixed wrecks, then hands
 * the list to the shared road builder. None of the items sets `takes`, so every cell of the walk
 * grid stays free.
 */
import type { Item } from './plan';
import { hurdleOf, roadMap, scatter } from './road';

/**
 * All calls share one random sequence, so changing a count or the order moves everything scattered
 * after it.
 */
const along = scatter(21);

/** The graveyard of the war's machines. */
export const wastelandItems: readonly Item[] = [
  hurdleOf('pipe', -6),
  ...along('cliff', 9, 13, 20),
  ...along('rock', 16, 1.4, 7),
  ...along('rock', 12, -22, -16.6, { size: 0.7 }),
  ...along('cactus', 11, 1, 8),
  ...along('cactus', 8, -21, -16.6, { size: 0.7 }),
  ...along('scrap', 9, 1.2, 5),
  ...along('scrap', 6, -20, -16.8, { size: 0.8 }),
  ...along('bones', 5, 1.4, 6),
  ...along('pylon', 4, 7, 10, { size: 1 }),
  { kind: 'wreck', x: 2.4, z: 12, yaw: 30, seed: 2 },
  { kind: 'wreck', x: -17.6, z: 33, yaw: 200, seed: 5 },
  { kind: 'mech', x: 4.6, z: 29, yaw: 70, seed: 1 },
  { kind: 'fallen', x: 4.4, z: 53, yaw: 40, seed: 1 },
  { kind: 'mech', x: 5.4, z: 76, yaw: 60, seed: 2 },
];

export const wastelandMap = roadMap(403102, wastelandItems);
