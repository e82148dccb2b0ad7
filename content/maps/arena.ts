import { blockedOutside, fightFrame } from './frame';
import { type Cell, cellAt } from './plan';

const [width, height] = [50, 55];
/** Distance from the centre at which the teams wait, and at which they start fighting. The camera sees both. */
const [entrance, start] = [5, 3];

/** Positions for a team of five, with the first hero in the middle. */
const line = (first: number, z: number, euler: number): Record<number, Cell[]> =>
  Object.fromEntries([0, 2, -2, 4, -4].map((side, index) => [first + index, [cellAt(fightFrame.x + side, z, euler)]]));

/** Map ids of the arena, the team finals and the rating matches. */
export const duelMaps = { arena: 404301, stadium: 404302, rooftop: 404303 } as const;

export const duelMapSources = Object.values(duelMaps).map((mapId) => ({
  mapId,
  mapWidth: width,
  mapHeight: height,
  itemData: {
    40000: blockedOutside(fightFrame, [width, height], () => 4.5, [-7.5, 7.5]),
    40001: [cellAt(fightFrame.x, fightFrame.z)],
    45150: [cellAt(fightFrame.x, fightFrame.z - entrance, 0)],
    47001: [cellAt(fightFrame.x, fightFrame.z + 5, 180)],
    49011: [cellAt(fightFrame.x, fightFrame.z + entrance, 180)],
    ...line(49001, fightFrame.z - start, 0),
    ...line(49031, fightFrame.z + start, 180),
  },
  mapItems: {},
}));
