import { mainCity } from './mainCity';
import type { Cell } from './plan';

/** What the game reads of a map: its size in cells, blocked cells, and who stands where. */
export interface MapSource {
  readonly mapId: number;
  readonly mapWidth: number;
  readonly mapHeight: number;
  /** By the id of a row in `cfg_monster`. */
  readonly itemData: Readonly<Record<number, readonly Cell[]>>;
  readonly mapItems: Readonly<Record<number, never>>;
}

export const maps: readonly MapSource[] = [
  mainCity,
  {
    mapId: 402105,
    mapWidth: 15,
    mapHeight: 80,
    itemData: { 45150: [{ x: 7, y: 6 }], 40001: [{ x: 7, y: 10 }] },
    mapItems: {},
  },
];
