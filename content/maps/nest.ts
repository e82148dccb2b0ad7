import { NEST_MAP } from '#content/features/lairClimb';
import { cellAt, type Item } from './plan';
import { road, roadMap } from './road';

const sides = [-1, 1];
const row = (kind: string, away: number, places: readonly number[], size = 1): Item[] =>
  sides.flatMap((side) =>
    places.map((z, index) => ({
      kind,
      x: road + side * (away + (index % 2) * 0.4),
      z: z + side * 0.6,
      yaw: side * 90,
      size,
      seed: 2 * index + side + 2,
    })),
  );

/** An underground railway that the swarm has grown over. Nothing takes ground, so the walk grid is that of an empty road. */
export const nestItems: readonly Item[] = [
  { kind: 'track', x: road, z: 10 },
  { kind: 'heart', x: road + 0.6, z: 25 },
  ...row('platform', 7.6, [2, 14, 26]),
  ...row('pillar', 6.4, [5, 12, 19, 26]),
  ...row('eggs', 4.4, [5, 9.5, 14, 18.5, 22]),
  ...row('eggs', 2.6, [23], 1.2),
  ...row('slime', 3, [4, 11.5, 19]),
  ...row('veins', 4.8, [3, 7.5, 12, 16.5, 21]),
  ...row('growth', 6.2, [8.5, 15.5, 22.5]),
  ...row('growth', 3.6, [28], 2),
  ...row('growth', 8.5, [30], 2.4),
];

const floor = roadMap(NEST_MAP, nestItems);

/** The teams stand close together in front of the nest's heart. */
export const nestMap = {
  ...floor,
  itemData: {
    ...floor.itemData,
    40001: [cellAt(road, 14.5)],
    45150: [cellAt(road, 8)],
    49011: [cellAt(road, 18, 180)],
  },
};
