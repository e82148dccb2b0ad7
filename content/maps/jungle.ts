import { blockedCells, type Cell, cellAt, type Item } from './plan';

/** A lost road through the forest, 15 metres wide, with three places to fight. */
const places = [16, 40, 64] as const;
const middle = -7.5;

const random = ((state: number) => (): number => {
  state = (state * 1103515245 + 12345) & 0x7fffffff;
  return state / 0x7fffffff;
})(7);

const along = (kind: string, count: number, from: number, to: number, more: Partial<Item> = {}): Item[] =>
  Array.from({ length: count }, (_, index) => ({
    kind,
    x: from + random() * (to - from),
    z: -6 + ((index + random() * 0.7) / count) * 96,
    yaw: random() * 360,
    size: 0.85 + random() * 0.4,
    seed: index + 1,
    ...more,
  }));

/** Nothing here stands on the road itself: who fights needs room. Towards the camera everything stays low. */
export const jungleItems: readonly Item[] = [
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

const stand = (from: number): Record<number, Cell[]> =>
  Object.fromEntries(
    places.flatMap((z, stage) => [
      [45150 + stage, [cellAt(middle, z - 9)]],
      [49001 + stage, [cellAt(middle, z - 3.5)]],
      [49031 + stage, [cellAt(middle, z + 3.5, 180)]],
      [49011 + stage, [cellAt(middle, z + 9, 180)]],
      [40001 + stage, [cellAt(middle, z)]],
      [47001 + stage, [cellAt(middle, z + 3.5, 180)]],
      [from + stage, [cellAt(middle, z - 3.5)]],
    ]),
  );

/** Where heroes land when they leap from one fight to the next. */
const jumps = { 45101: [cellAt(middle, 24.5)], 45102: [cellAt(middle, 48.5)] };

export const jungleMap = {
  mapId: 402105,
  mapWidth: 15,
  mapHeight: 80,
  itemData: { 40000: blockedCells(jungleItems, 15, 80), ...stand(50001), ...jumps },
  mapItems: {},
};
