/*
 * Builds thirty days of rewards by going through a table of six rewards five times, with larger
 * amounts each round and an extra award on the last day of each.
 */
import type { Pair } from '#src/config/rows/Row';

// Monthly sign-in rewards: one for each day, and a better one every sixth day.

const [diamond, gold] = [1, 2];
const item = {
  nano: 200102,
  potion: 200104,
  strongPotion: 200131,
  alloy: 200151,
  crystal: 200152,
  catalyst: 200153,
  ticket: 200142,
  warrant: 200144,
  sample: 200116,
  mystery: 200112,
  supplies: 200113,
  elite: 200114,
};
/**
 * Must equal the length of `week`; otherwise day ids would overlap or leave gaps.
 */
const STEP = 6;

const week: readonly (readonly [what: number, first: number, more: number])[] = [
  [gold, 2000, 1000],
  [item.nano, 5, 2],
  [item.potion, 2, 1],
  [item.alloy, 5, 2],
  [diamond, 30, 10],
  [item.catalyst, 5, 2],
];
const monthly: readonly Pair[] = [
  [item.sample, 2],
  [item.warrant, 3],
  [item.mystery, 2],
  [item.supplies, 3],
  [item.elite, 2],
];

export const signInDays: Tables['cfg_signIn'][] = monthly.flatMap((add_award, round) =>
  week.map(([what, first, more], index) => {
    // Day 20 is round 3, index 1, so it pays 5 + 2 * 3 = 11 nano.
    const id = round * STEP + index + 1;
    return { id, state: `第${id}天`, award: [what, first + more * round], ...(index === STEP - 1 && { add_award }) };
  }),
);
