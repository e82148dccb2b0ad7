import { blockedCells, type Cell, cellAt, type Item } from './plan';

/** Roads through the wilds, 15 metres wide and 80 long, with four places to fight. */
export const road = -7.5;
const places = [13, 31, 49, 67] as const;

/** The way of the idle fight: up the road and down again. `up` is 1 where the team comes from below. */
const way = [
  { place: 0, up: -1 },
  { place: 1, up: 1 },
  { place: 2, up: 1 },
  { place: 3, up: 1 },
  { place: 2, up: -1 },
  { place: 1, up: -1 },
] as const;

/** Something lies across the road here. Heroes leap over it, from 3 metres before it to 3 metres behind. */
const hurdle = 40;
const leaps: Readonly<Record<number, number>> = { 1: hurdle - 3, 2: hurdle + 3, 4: hurdle + 3, 5: hurdle - 3 };

/** It takes no ground: nobody walks there, and who is thrown against it in a fight gets out. */
export const hurdleOf = (kind: string, yaw: number): Item => ({ kind, x: road, z: hurdle, yaw });

/** Where a team of five waits for its charge. The last place is the leader's. */
const wedge = [
  [4, 2],
  [-4, 2],
  [2, 1],
  [-2, 1],
  [0, 0],
] as const;

/** Things scattered along a road, between two distances from its edge. The same ones for the same seed. */
export function scatter(seed: number) {
  let state = seed;
  const random = (): number => {
    state = (state * 1103515245 + 12345) & 0x7fffffff;
    return state / 0x7fffffff;
  };
  return (kind: string, count: number, from: number, to: number, more: Partial<Item> = {}): Item[] =>
    Array.from({ length: count }, (_, index) => ({
      kind,
      x: from + random() * (to - from),
      z: -6 + ((index + random() * 0.7) / count) * 96,
      yaw: random() * 360,
      size: 0.85 + random() * 0.4,
      seed: index + 1,
      ...more,
    }));
}

/** Both sides of each fight. */
const stands = (): [id: number, cells: Cell[]][] =>
  places.flatMap((z, place) => [
    [45150 + place, [cellAt(road, z - 7)]],
    [49001 + place, [cellAt(road, z - 3.5)]],
    [49031 + place, [cellAt(road, z + 3.5, 180)]],
    [49011 + place, [cellAt(road, z + 7, 180)]],
    [40001 + place, [cellAt(road, z)]],
  ]);

/** For each wave of the idle fight: its monsters, where heroes wait before they charge, and where they leap. */
const waves = (): [id: number, cells: Cell[]][] =>
  way.flatMap(({ place, up }, wave) => {
    const z = places[place] + (wave > 3 ? -3.5 : 3.5);
    const leap = leaps[wave];
    return [
      [47001 + wave, [cellAt(road, z, up > 0 ? 180 : 0)]],
      [50001 + wave, wedge.map(([side, back]) => cellAt(road + side, z - up * (6.5 + back)))],
      ...(wave > 3 ? [[45150 + wave, [cellAt(road, places[place] + 7)]] satisfies [number, Cell[]]] : []),
      ...(leap ? [[45101 + wave, [cellAt(road, leap)]] satisfies [number, Cell[]]] : []),
    ];
  });

export const roadMap = (mapId: number, items: readonly Item[]) => ({
  mapId,
  mapWidth: 15,
  mapHeight: 80,
  itemData: { 40000: blockedCells(items, 15, 80), ...Object.fromEntries([...stands(), ...waves()]) },
  mapItems: {},
});
