/** Maps of the fight modes. All are laid out around `fightFrame`, with the player's team below the enemy. */
import { NEST_MAP } from '#content/features/lairClimb';
import { blockedOutside, cellIn, fightFrame } from './frame';
import type { Cell } from './plan';

export const modeMaps = {
  lair: 406101,
  crater: 406102,
  clearing: 406103,
  provingGround: 406110,
  breach: 411101,
  mine: 406401,
  towerFloor: 406501,
  treasureCave: 406551,
  nest: NEST_MAP,
  energyWall: 406601,
  prismHall: 406602,
  barrierCore: 406603,
  outpost: 406701,
  overgrownShrine: 410101,
  canyon: 410102,
  loadingYard: 410103,
} as const;

/** Centre and radius of the round yards and chambers. */
export const yardMiddle = { x: -25, z: 27.5 } as const;
export const yardRadius = 14;

const [width, height] = [50, 55];
const UP = 0;
const DOWN = 180;

const at = (across: number, ahead: number, euler?: number): Cell => cellIn(fightFrame, across, ahead, euler);
const each = (first: number, cells: readonly Cell[]) => Object.fromEntries(cells.map((cell, i) => [first + i, [cell]]));

/**
 * Fighters cannot leave the strip that the camera sees. `from` and `to` are its ends. Before `near` it is narrower, as the
 * view is there.
 */
const fightMap = (
  mapId: number,
  [from, near, to]: [number, number, number],
  points: Readonly<Record<number, readonly Cell[]>>,
) => ({
  mapId,
  mapWidth: width,
  mapHeight: height,
  itemData: {
    40000: blockedOutside(fightFrame, [width, height], (ahead) => (ahead < near ? 3.5 : 4.5), [from - 0.5, to + 0.5]),
    ...points,
  },
  mapItems: {},
});

/**
 * The player's team walks up to a boss, and other players appear nearby. The camera looks at the boss's feet. Behind the
 * boss, fighters would be hidden by it or stand in the scenery.
 */
export const bossMap = (mapId: number) =>
  fightMap(mapId, [-10, 0, 5], {
    40001: [at(0, 4)],
    // All heroes start at this one point, so it lies below the screen, and they part on the way to their places.
    45150: [at(0, -10, UP)],
    47001: [at(0, 4, DOWN)],
    // Within range of the boss: marksmen who had to look for places there would leave the view. There are more than five,
    // because the player's own marksmen may stand on some.
    49011: [at(-3, -3), at(-1, -4), at(1, -4), at(3, -4), at(0, -2), at(3, -2), at(-3, -1)],
    // Personal bosses give them out from the last to the first, and the view of a small team is narrow: both ends are near
    // the middle.
    ...each(49001, [at(0, -2), at(-2, -2), at(2, -2), at(1, 0), at(-1, 0)]),
    ...each(49031, [at(-3, 3), at(3, 3), at(-3, 5), at(3, 5), at(0, 5)]),
  });

/**
 * Team against team. The camera looks `lookAt` metres past the centre: use more for modes with tall panels at the top.
 */
const teamPoints = (lookAt: number, across = 0) => ({
  40001: [at(across, lookAt)],
  45150: [at(0, -5, UP)],
  49001: [at(0, -3, UP)],
  49011: [at(0, 6, DOWN)],
  49031: [at(0, 4, DOWN)],
});

export const teamMap = (mapId: number, lookAt = 3, across = 0) =>
  fightMap(mapId, [-8, -3, 8], teamPoints(lookAt, across));

/** Waves of monsters come up in front of the team and beside it. Behind the team they would hide it from the camera. */
const mineMap = fightMap(modeMaps.mine, [-3, -3, 8], {
  40001: [at(0, 4)],
  45150: [at(0, -3, UP)],
  49001: [at(0, -2, UP)],
  49031: [
    ...[0, 2, -2].map((side) => at(side, 4, DOWN)),
    ...[1, -1, 3, -3].map((side) => at(side, 6, DOWN)),
    ...[3, -3].map((side) => at(side, 1, DOWN)),
  ],
});

/** The team does not walk in here, because the floor ends right behind it. */
const towerMap = fightMap(modeMaps.towerFloor, [-4, -3, 8], { ...teamPoints(3), 45150: [at(0, -4, UP)] });

export const modeMapSources = [
  ...(['lair', 'crater', 'clearing', 'provingGround', 'breach'] as const).map((name) => bossMap(modeMaps[name])),
  // The camera looks from the side and past the duel, so that the barrier behind it is in view.
  ...(['energyWall', 'prismHall', 'barrierCore'] as const).map((name) => teamMap(modeMaps[name], 3, -1)),
  teamMap(modeMaps.treasureCave),
  ...(['outpost', 'overgrownShrine', 'canyon', 'loadingYard'] as const).map((name) => teamMap(modeMaps[name])),
  teamMap(modeMaps.nest, 4),
  mineMap,
  towerMap,
];
