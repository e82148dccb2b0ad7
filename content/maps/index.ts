export interface MapCell {
  readonly x: number;
  readonly y: number;
  /** Degrees: 0 looks along growing y, 270 along growing x. */
  readonly euler?: string;
}

/** What the game reads of a map: its size in cells, blocked cells, and who stands where. */
export interface MapSource {
  readonly mapId: number;
  readonly mapWidth: number;
  readonly mapHeight: number;
  /** By the id of a row in `cfg_monster`. */
  readonly itemData: Readonly<Record<number, readonly MapCell[]>>;
  readonly mapItems: Readonly<Record<number, never>>;
}

const city: MapSource = {
  mapId: 401001,
  mapWidth: 60,
  mapHeight: 60,
  itemData: {
    40000: [],
    40001: [{ x: 30, y: 30 }],
    44101: [{ x: 30, y: 36, euler: '180' }],
    44102: [{ x: 24, y: 30, euler: '225' }],
    44103: [{ x: 20, y: 24, euler: '270' }],
    44104: [{ x: 36, y: 38, euler: '180' }],
    45150: [{ x: 32, y: 24, euler: '0' }],
  },
  mapItems: {},
};

export const maps: readonly MapSource[] = [
  city,
  {
    mapId: 402105,
    mapWidth: 15,
    mapHeight: 80,
    itemData: { 45150: [{ x: 7, y: 6 }], 40001: [{ x: 7, y: 10 }] },
    mapItems: {},
  },
];
