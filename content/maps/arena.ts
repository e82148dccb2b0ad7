import { type Cell, cellAt } from './plan';

export const arenaMiddle = { x: -25.5, z: 27.5 } as const;
/** How far the fighting floor reaches. */
export const arenaRadius = 17;

const [width, height] = [50, 55];
/** From the middle: where the teams wait for the fight, and where it begins. The camera sees both. */
const [entrance, start] = [5, 3];

const outside = (): Cell[] =>
  Array.from({ length: width * height }, (_, index) => ({ x: index % width, y: Math.floor(index / width) })).filter(
    ({ x, y }) => Math.hypot(-x - 0.5 - arenaMiddle.x, y + 0.5 - arenaMiddle.z) > arenaRadius - 1,
  );

/** Five against five: the first stands in the middle. */
const line = (first: number, z: number, euler: number): Record<number, Cell[]> =>
  Object.fromEntries(
    [0, 2.5, -2.5, 5, -5].map((side, index) => [first + index, [cellAt(arenaMiddle.x + side, z, euler)]]),
  );

export const arenaMap = {
  mapId: 404301,
  mapWidth: width,
  mapHeight: height,
  itemData: {
    40000: outside(),
    40001: [cellAt(arenaMiddle.x, arenaMiddle.z)],
    45150: [cellAt(arenaMiddle.x, arenaMiddle.z - entrance, 0)],
    47001: [cellAt(arenaMiddle.x, arenaMiddle.z + 5, 180)],
    49011: [cellAt(arenaMiddle.x, arenaMiddle.z + entrance, 180)],
    ...line(49001, arenaMiddle.z - start, 0),
    ...line(49031, arenaMiddle.z + start, 180),
  },
  mapItems: {},
};
