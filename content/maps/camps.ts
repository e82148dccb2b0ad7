import { jungleBosses, worldBosses } from '#content/features/fieldBosses';
import { blockedOutside, cellIn, type Frame, inFrame, outOfFrame } from './frame';
import { blockedCells, type Cell } from './plan';

/** A camp runs along the view of the camera that follows the player. Players arrive at the origin. */
export const campFrame: Frame = { x: -46.5, z: 8.5, yaw: 48 };
export const [campWidth, campLength] = [8.4, 51];

const size = [54, 50] as const;
const FACING_ENTRANCE = 228;

const cells = worldBosses.map((_, index) => cellIn(campFrame, index % 2 ? -2.3 : 2.3, 7 + index * 5, FACING_ENTRANCE));

/** Boss positions as [across, ahead]. They alternate sides, far enough apart for their name labels. */
export const campStands = cells.map(({ x, y }) => outOfFrame(campFrame, -x - 0.5, y + 0.5));

/** Camp props as [across, ahead, blocked radius]. */
export const campGear = {
  leftTent: [4.6, 2.8, 1.5],
  rightTent: [-4.6, 3.6, 1.5],
  fire: [-2.7, -1, 0.9],
  bench: [-2.7, -2.4, 0.8],
  crates: [3, -1.6, 0.9],
} as const;

const gear = Object.entries(campGear).map(([kind, [across, ahead, takes]]) => {
  const [x, z] = inFrame(campFrame, across, ahead);
  return { kind, x, z, takes };
});

/** Players walk around the bosses and stop in front of them. */
const bodies = cells.map(({ x, y }) => ({ kind: 'boss', x: -x - 0.5, z: y + 0.5, takes: 2.25 }));

const camp = (mapId: number, bosses: readonly { readonly monster: number }[]) => ({
  mapId,
  mapWidth: size[0],
  mapHeight: size[1],
  itemData: {
    40000: [
      ...blockedOutside(campFrame, size, () => campWidth / 2, [-3, campLength]),
      ...blockedCells([...gear, ...bodies], ...size),
    ],
    45150: [cellIn(campFrame, 0, 0, campFrame.yaw)],
    ...Object.fromEntries(bosses.map(({ monster }, index): [number, Cell[]] => [monster, [cells[index]!]])),
  },
  mapItems: {},
});

/** The safe zone of the world bosses. */
export const huntersCamp = camp(406201, worldBosses);
export const jungleCamp = camp(406301, jungleBosses);
