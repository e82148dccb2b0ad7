import { blockedCells, type Cell, cellAt, type Item } from './plan';

/** Roads through the wilds, 15 metres wide and 80 long, with three places to fight. */
export const road = -7.5;
const places = [16, 40, 64] as const;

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

/** Both sides of each fight, and where heroes land when they leap to the next. */
const stands = (): Record<number, Cell[]> =>
  Object.fromEntries([
    ...places.flatMap((z, stage) => [
      [45150 + stage, [cellAt(road, z - 9)]],
      [49001 + stage, [cellAt(road, z - 3.5)]],
      [49031 + stage, [cellAt(road, z + 3.5, 180)]],
      [49011 + stage, [cellAt(road, z + 9, 180)]],
      [40001 + stage, [cellAt(road, z)]],
      [47001 + stage, [cellAt(road, z + 3.5, 180)]],
      [50001 + stage, [cellAt(road, z - 3.5)]],
    ]),
    [45101, [cellAt(road, 24.5)]],
    [45102, [cellAt(road, 48.5)]],
  ]);

export const roadMap = (mapId: number, items: readonly Item[]) => ({
  mapId,
  mapWidth: 15,
  mapHeight: 80,
  itemData: { 40000: blockedCells(items, 15, 80), ...stands() },
  mapItems: {},
});
