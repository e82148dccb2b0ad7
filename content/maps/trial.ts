import { trialLayers, trialMaps } from '#content/features/teamTrial';
import { bossMap, teamMap } from './modes';
import { type Cell, cellAt } from './plan';

/** The hall runs along the camera's view. `across` and `ahead` are metres from its middle, `yaw` is in degrees. */
export const hall = { x: -16, z: 16, yaw: 48, halfWidth: 4.6, from: -8, to: 11 } as const;

const SIZE = 32;
const [sin, cos] = [Math.sin((hall.yaw * Math.PI) / 180), Math.cos((hall.yaw * Math.PI) / 180)];

export const inHall = (across: number, ahead: number): [x: number, z: number] => [
  hall.x + across * cos + ahead * sin,
  hall.z - across * sin + ahead * cos,
];

const FACING_ENTRANCE = 228;

/** Positions of the three passes' monsters: left, right and at the far end. */
export const pens: readonly Cell[] = [inHall(2.4, 0), inHall(-2.4, 2.4), inHall(0, 7.6)].map(([x, z]) =>
  cellAt(x, z, FACING_ENTRANCE),
);

const outside = Array.from({ length: SIZE * SIZE }, (_, i) => ({ x: i % SIZE, y: Math.floor(i / SIZE) })).filter(
  ({ x, y }) => {
    const [dx, dz] = [-x - 0.5 - hall.x, y + 0.5 - hall.z];
    const ahead = dx * sin + dz * cos;
    return Math.abs(dx * cos - dz * sin) > hall.halfWidth - 0.5 || ahead < hall.from + 1 || ahead > hall.to - 1;
  },
);

/** Each layer has its own map, because a map's monsters are created only once. */
const halls = trialLayers.map(({ map, passes }) => ({
  mapId: map,
  mapWidth: SIZE,
  mapHeight: SIZE,
  itemData: {
    40000: outside,
    45150: [cellAt(...inHall(0, -3.5), hall.yaw)],
    ...Object.fromEntries(passes.map(({ monsters }, place) => [monsters[0]!.id, [pens[place]!]])),
  },
  mapItems: {},
}));

export const trialMapSources = [...halls, teamMap(trialMaps.cell, 1), bossMap(trialMaps.bossCell)];
