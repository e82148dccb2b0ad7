import type { Pair } from '#src/config/rows/Row';
import { rounded, typicalPower } from './balance';

/** Ranking races: rewards for places and targets, and the pack for real money. */

const [diamond, gold] = [1, 2];
const [nano, potion, chest, geneSample] = [200102, 200104, 200101, 200116];

interface Race {
  readonly board: number;
  /** Targets, easiest first. Each one pays a player only once. On the level board a target is [heroes, level]. */
  readonly targets: readonly (readonly number[])[];
}

/** Pages show powers from 100,000 on in whole ten thousands. */
const shownPower = (power: number): number => (power < 100_000 ? rounded(power) : 10_000 * Math.round(power / 10_000));

const races: readonly Race[] = [
  {
    board: 101,
    targets: [
      [1, 10],
      [1, 20],
      [2, 20],
      [2, 30],
      [3, 30],
      [4, 45],
      [5, 60],
      [5, 80],
    ],
  },
  { board: 102, targets: [10, 16, 25, 32, 45, 60, 75, 90].map((level) => [shownPower(typicalPower(level))]) },
  { board: 104, targets: [[1], [5], [10], [20], [50], [100], [200], [350]] },
];

/** Rewards by place, worst place first, which is the order of their ids. */
const places: readonly (readonly [first: number, last: number, award: readonly Pair[]])[] = [
  [
    21,
    50,
    [
      [diamond, 50],
      [gold, 3000],
    ],
  ],
  [
    11,
    20,
    [
      [diamond, 80],
      [gold, 5000],
      [nano, 10],
    ],
  ],
  [
    4,
    10,
    [
      [diamond, 120],
      [gold, 8000],
      [nano, 20],
    ],
  ],
  [
    2,
    3,
    [
      [diamond, 200],
      [gold, 10_000],
      [nano, 30],
      [chest, 1],
    ],
  ],
  [
    1,
    1,
    [
      [diamond, 300],
      [gold, 20_000],
      [nano, 50],
      [chest, 3],
    ],
  ],
];

const forTarget = (step: number): Pair[] => [
  [diamond, 10 * (step + 1)],
  [gold, 1000 * (step + 1)],
  [potion, step + 1],
];

const drop = { place: 660_100, target: 660_200 };

export const rushDrops = [
  ...places.map(([, , show_item], index) => ({ id: drop.place + index, show_item })),
  ...races[0]!.targets.map((_, step) => ({ id: drop.target + step, show_item: forTarget(step) })),
];

const kind = { place: 1, target: 2 };

/** Targets get the lower ids, because on the level board the server sends the highest id reached. */
export const rushAwards = races.flatMap(({ board, targets }) => [
  ...targets.map((reach_Parameters, step) => ({
    id: 100 * board + step + 1,
    ranking_id: board,
    award_types: kind.target,
    awards: [drop.target + step],
    reach_Parameters,
  })),
  ...places.map(([first, last], index) => ({
    id: 100 * board + 51 + index,
    ranking_id: board,
    award_types: kind.place,
    awards: [drop.place + index],
    ranking_area: [first, last] as const,
  })),
]);

export const rushRecharge = { id: 301, gift: [[geneSample, 2]] as const, yuan: 6 };
