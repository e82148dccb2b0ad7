import { type Cell, cellAt } from './plan';

export const lairMiddle = { x: -25, z: 27.5 } as const;
/** How far the floor of the crater reaches. */
export const lairRadius = 14;

const [width, height] = [50, 55];
const { x: midX, z: midZ } = lairMiddle;

const outside = (): Cell[] =>
  Array.from({ length: width * height }, (_, index) => ({ x: index % width, y: Math.floor(index / width) })).filter(
    ({ x, y }) => Math.hypot(-x - 0.5 - midX, y + 0.5 - midZ) > lairRadius - 1,
  );

/** Points around the boss, from the left to the right. */
const around = (angles: readonly number[], radius: number): Cell[] =>
  angles.map((angle) => {
    const turn = (angle * Math.PI) / 180;
    return cellAt(midX + Math.sin(turn) * radius, midZ + 4 - Math.cos(turn) * radius);
  });

const each = (first: number, cells: readonly Cell[]) => Object.fromEntries(cells.map((cell, i) => [first + i, [cell]]));

/** The den of a boss: the own team comes from below, other players from both sides. */
export const lairMap = {
  mapId: 406101,
  mapWidth: width,
  mapHeight: height,
  itemData: {
    40000: outside(),
    40001: [cellAt(midX, midZ + 2.5)],
    45150: [cellAt(midX, midZ - 11, 0)],
    47001: [cellAt(midX, midZ + 4, 180)],
    49011: around([-100, -72, -48, 48, 62], 7.5),
    ...each(49001, around([0, -14, 14, -26, 26], 6.5)),
    ...each(49031, around([-80, 80, -105, 105, 130], 7)),
  },
  mapItems: {},
};

/** The yard of the neutral bosses. Other players appear close by, so that those who fight from afar stay in view. */
export const provingGroundMap = {
  ...lairMap,
  mapId: 406110,
  itemData: { ...lairMap.itemData, 49011: [...around([-55, 55], 4), ...around([-22, -8, 8, 22], 7.6)] },
};

/** The same crater, full of holes: waves of monsters come up in front of the team and beside it. */
export const pitMap = {
  mapId: 406401,
  mapWidth: width,
  mapHeight: height,
  itemData: {
    40000: outside(),
    40001: [cellAt(midX, midZ + 0.5)],
    45150: [cellAt(midX, midZ - 5, 0)],
    49001: [cellAt(midX, midZ - 3, 0)],
    49031: [
      ...[0, 2.5, -2.5].map((side) => cellAt(midX + side, midZ + 4, 180)),
      ...[1.2, -1.2, 3.2, -3.2].map((side) => cellAt(midX + side, midZ + 6.5, 180)),
      ...[3.4, -3.4].map((side) => cellAt(midX + side, midZ + 1, 180)),
    ],
  },
  mapItems: {},
};

/** The same crater as a treasure cave: one team against its keeper. */
export const caveMap = {
  mapId: 406551,
  mapWidth: width,
  mapHeight: height,
  itemData: {
    40000: outside(),
    40001: [cellAt(midX, midZ)],
    45150: [cellAt(midX, midZ - 7, 0)],
    49001: [cellAt(midX, midZ - 3, 0)],
    49011: [cellAt(midX, midZ + 7, 180)],
    49031: [cellAt(midX, midZ + 4, 180)],
  },
  mapItems: {},
};
