/*
 * Lays out a round camp in polar coordinates: props and spawn points are given as an angle and a
 * radius, which `aroundFire` turns into scene positions. The prop list also supplies the blocked
 * cells, so moving a prop moves its obstacle.
 */
import { FEAST_NPC, GUILD_CAMP_MAP } from '#src/config/guildCamp';
import { blockedCells, type Cell, cellAt, type Item } from './plan';

export const campMiddle = { x: -20.5, z: 20.5 } as const;
/** Radius of the palisade. */
export const campRadius = 13;

/**
 * With 41 cells a side, `campMiddle` is the exact centre of the grid, 20.5 from each edge.
 */
const size = 41;

/** Returns a position around the fire. `degrees` runs to the left from the far side, as seen by the camera. */
export function aroundFire(degrees: number, radius: number): { x: number; z: number; yaw: number } {
  // The offset puts 0 degrees at yaw 48. The arrival point at 180 degrees and radius 3.6 gets yaw
  // 228 and lands near (-23.2, 18.1), where players face 48, back towards the fire.
  const yaw = degrees + 48;
  const angle = (yaw * Math.PI) / 180;
  return { x: campMiddle.x + Math.sin(angle) * radius, z: campMiddle.z + Math.cos(angle) * radius, yaw };
}

const ring = (kind: string, radius: number, angles: readonly number[], takes: Item['takes']): Item[] =>
  angles.map((degrees, seed) => ({ kind, ...aroundFire(degrees, radius), takes, seed }));

/** Everything faces the fire. */
export const campItems: readonly Item[] = [
  { kind: 'bonfire', ...campMiddle, takes: 1.4 },
  ...ring('log', 4.2, [-66, 0, 96, -104], [1.8, 0.5]),
  ...ring('kitchen', 5.2, [36], [2.6, 1]),
  ...ring('tent', 9.2, [0, -36, 38, -74, 78, 118, -116], [3.4, 3.6]),
  ...ring('pylon', 5.6, [-30], 0.7),
  ...ring('crates', 6.9, [58, -55, 148], 0.9),
  ...ring('banner', 7, [17, -17, 160, -160], 0.2),
];

const cellOf = (degrees: number, radius: number, euler?: number): Cell => {
  const { x, z } = aroundFire(degrees, radius);
  return cellAt(x, z, euler);
};

/**
 * Cell (x, y) has its centre at (-x - 0.5, y + 0.5). Centres more than 12 from the fire are
 * blocked, which keeps players a metre inside the palisade.
 */
const outside = Array.from({ length: size * size }, (_, i) => ({ x: i % size, y: Math.floor(i / size) })).filter(
  ({ x, y }) => Math.hypot(-x - 0.5 - campMiddle.x, y + 0.5 - campMiddle.z) > campRadius - 1,
);

export const guildCampMap = {
  mapId: GUILD_CAMP_MAP,
  mapWidth: size,
  mapHeight: size,
  itemData: {
    40000: [...outside, ...blockedCells(campItems, size, size)],
    45150: [cellOf(180, 3.6, 48)],
    // Positions of the bots at the fire.
    49001: [cellOf(130, 2.6), cellOf(-130, 2.6)],
    [FEAST_NPC]: [cellOf(40, 3.6, 228)],
  },
  mapItems: {},
};
