/*
 * Builds the city map on a grid of 60 by 60 cells, with x running from 0 down to -60 and z from 0
 * up to 60. Repeated props come from `round`, which places them on a circle about the plaza, and
 * `row`, which steps along a line. Houses and items then go together into `blockedCells`, so the
 * footprints in `takes` shape where players can walk.
 */
import { blockedCells, cellAt, type Item } from './plan';

/**
 * This is the middle of the map. The fountain, the circles of props and point 40001 follow it, but
 * the other props and the houses have absolute coordinates and would stay behind if it moved.
 */
export const plaza = { x: -30, z: 30 } as const;

/**
 * `Item` leaves `takes` optional and also accepts a single number. A house must give both sides of
 * its footprint.
 */
type HouseItem = Item & {
  readonly floors: number;
  readonly style: 'office' | 'homes' | 'brick' | 'teal' | 'works';
  readonly takes: readonly [number, number];
};

/**
 * The seed is passed by hand instead of taken from the list index, so reordering or inserting
 * houses leaves the seeds of the others unchanged. The list uses 1 to 11 once each.
 */
const house = (
  x: number,
  z: number,
  takes: readonly [number, number],
  floors: number,
  style: HouseItem['style'],
  seed: number,
): HouseItem => ({ kind: 'house', x, z, takes, floors, style, seed });

/** Houses along the far sides, which the camera faces. */
export const houses: readonly HouseItem[] = [
  house(-2.5, 4.5, [9, 8], 3, 'homes', 1),
  house(-2.2, 14, [9.6, 9], 4, 'brick', 2),
  house(-2.8, 24.6, [8.4, 10], 3, 'office', 3),
  house(-2.2, 38.5, [9.6, 9], 3, 'teal', 4),
  house(-2.8, 47.4, [8.4, 7.4], 4, 'homes', 5),
  house(-2, 58, [12, 12], 7, 'office', 6),
  house(-13.4, 57.4, [9, 9], 3, 'brick', 7),
  house(-21.6, 57.6, [6, 9], 4, 'teal', 8),
  house(-39, 57.4, [7, 9], 3, 'homes', 9),
  house(-48, 57.8, [10, 9], 2, 'works', 10),
  house(-57, 57.6, [7, 9], 4, 'brick', 11),
];

/**
 * Angle 0 points towards larger z and 90 towards larger x. Each prop is also turned by its own
 * angle, so it keeps the same side to the plaza all the way round.
 */
const round = (kind: string, angles: readonly number[], radius: number, rest: Partial<Item>): Item[] =>
  angles.map((angle, index) => {
    // The blossom at 90 degrees and radius 19.5 has sine 1 and cosine 0, so it stands at (-10.5,
    // 30).
    const turn = (angle * Math.PI) / 180;
    return {
      kind,
      x: plaza.x + Math.sin(turn) * radius,
      z: plaza.z + Math.cos(turn) * radius,
      yaw: angle,
      seed: index + 1,
      ...rest,
    };
  });

/**
 * The first piece stands at `from` itself. Four stalls from z 8.6 in steps of 4.4 stand at 8.6,
 * 13, 17.4 and 21.8. As `rest` is spread last, a seed given there would replace the numbering from
 * 1.
 */
const row = (
  kind: string,
  count: number,
  from: readonly [number, number],
  by: readonly [number, number],
  rest: Partial<Item>,
): Item[] =>
  Array.from({ length: count }, (_, index) => ({
    kind,
    x: from[0] + by[0] * index,
    z: from[1] + by[1] * index,
    seed: index + 1,
    ...rest,
  }));

/**
 * Planters and benches use the same eight angles, with the benches 1.4 nearer the fountain, so
 * both lists of angles must change together. The barriers are 4 long and repeat every 4, which
 * joins them without gaps. The lawn and the practice ring have no `takes`.
 */
export const items: readonly Item[] = [
  { kind: 'fountain', ...plaza, takes: 4.5 },
  { kind: 'gate', x: -30.2, z: 54.6, takes: [9, 3] },
  { kind: 'mech', x: -47.5, z: 50, yaw: 20, takes: [5, 3] },
  ...round('planter', [22, 68, 112, 158, 202, 248, 292, 338], 12.6, { takes: [4.4, 1.3] }),
  ...round('bench', [22, 68, 112, 158, 202, 248, 292, 338], 11.2, { takes: [1.9, 0.8] }),
  ...round('tree', [22, 338], 14.9, { takes: 0.5 }),
  ...round('blossom', [45, 90], 19.5, { takes: 0.5, size: 1.15 }),
  ...round('lamp', [0, 45, 90, 135, 315], 13.8, { takes: 0.3 }),
  ...row('stall', 4, [-10.4, 8.6], [0, 4.4], { yaw: 90, takes: [3.4, 2.8] }),
  ...row('lamp', 3, [-12.6, 6.4], [0, 8.8], { yaw: 90, takes: 0.3 }),
  ...row('lamp', 4, [-44, 50.4], [8.5, 0], { yaw: 0, takes: 0.3 }),
  { kind: 'vending', x: -8, z: 29.2, yaw: 90, takes: [1.1, 0.8] },
  { kind: 'vending', x: -34.6, z: 52.2, yaw: 0, takes: [1.1, 0.8], seed: 2 },
  { kind: 'crates', x: -52.6, z: 50.4, yaw: 30, takes: [2.6, 1.4], seed: 1 },
  { kind: 'crates', x: -42.6, z: 51.4, yaw: -20, takes: [2.6, 1.4], seed: 2 },
  { kind: 'crates', x: -8.6, z: 33, yaw: 70, takes: [2.6, 1.4], seed: 3 },
  { kind: 'car', x: -10.4, z: 43.6, yaw: 8, takes: [2.2, 4.4], seed: 1 },
  { kind: 'car', x: -16.6, z: 49.6, yaw: 94, takes: [2.2, 4.4], seed: 2 },
  // A garden, a café, and a ring to practise in.
  { kind: 'lawn', x: -49.5, z: 12.5, size: 1 },
  { kind: 'hedge', x: -49.5, z: 17.9, takes: [11, 0.8], seed: 1 },
  { kind: 'hedge', x: -44.1, z: 12.6, yaw: 90, takes: [10, 0.8], seed: 2 },
  { kind: 'blossom', x: -54.4, z: 8, takes: 0.5, seed: 5, size: 1.05 },
  { kind: 'tree', x: -54.2, z: 16, takes: 0.5, seed: 6, size: 0.9 },
  { kind: 'planter', x: -50, z: 10.2, takes: [4.4, 1.3], seed: 12 },
  { kind: 'bench', x: -47.4, z: 14, yaw: 45, takes: [1.9, 0.8] },
  { kind: 'cafe', x: -52.4, z: 29, takes: 1.3, seed: 1 },
  { kind: 'cafe', x: -49, z: 32.6, takes: 1.3, seed: 2 },
  { kind: 'cafe', x: -53, z: 35.4, takes: 1.3, seed: 3 },
  { kind: 'cafe', x: -49.6, z: 38.6, takes: 1.3, seed: 4 },
  { kind: 'planter', x: -55.8, z: 32, yaw: 90, takes: [4.4, 1.3], seed: 13 },
  { kind: 'ring', x: -24, z: 9.5 },
  ...row('dummy', 3, [-20.6, 7.4], [0, 2.6], { yaw: 90, takes: 0.5 }),
  { kind: 'rack', x: -24.6, z: 14.8, takes: [2, 0.7] },
  { kind: 'flag', x: -27.4, z: 44.6, takes: 0.25, seed: 1 },
  { kind: 'flag', x: -33, z: 44.6, takes: 0.25, seed: 2 },
  { kind: 'flag', x: -15, z: 28.4, takes: 0.25, yaw: 90, seed: 2 },
  { kind: 'flag', x: -15, z: 21.5, takes: 0.25, yaw: 90, seed: 1 },
  { kind: 'info', x: -43.4, z: 25.4, yaw: 30, takes: [1.2, 0.6] },
  ...row('bollard', 6, [-14.6, 35], [0, 2.4], { takes: 0.2 }),
  ...row('bollard', 6, [-25.5, 47.4], [2.4, 0], { takes: 0.2 }),
  ...row('barrier', 13, [-58.4, 4], [0, 4], { yaw: 90, takes: [4, 0.6] }),
  ...row('barrier', 12, [-56, 1.6], [4, 0], { takes: [4, 0.6] }),
  { kind: 'edge', x: -59.4, z: 30, takes: [1.6, 60] },
  { kind: 'edge', x: -30, z: 0.5, takes: [60, 1.4] },
];

/**
 * The map list also spreads this object under id 0, so both maps share this `itemData` and a
 * change here reaches both. The points other than the plaza's lie on cell centres: x -38.5 and z
 * 22.5 are the centre of column 38, row 22.
 */
export const mainCity = {
  mapId: 401001,
  mapWidth: 60,
  mapHeight: 60,
  itemData: {
    40000: blockedCells([...houses, ...items], 60, 60),
    40001: [cellAt(plaza.x, plaza.z)],
    44101: [cellAt(-36.5, 26.5, 225)],
    44102: [cellAt(-11.5, 27.5, 250)],
    44103: [cellAt(-44.5, 46.5, 215)],
    44104: [cellAt(-13.5, 15.5, 260)],
    44105: [cellAt(-11.5, 37.5, 260)],
    45150: [cellAt(-38.5, 22.5, 45)],
  },
  mapItems: {},
};
