/*
 * Decides random outcomes of a fight, either from the values of two fighters or from a plain
 * chance. Both rolls compare one number from the seeded generator with a threshold, so adding or
 * skipping a roll shifts the numbers that later ones get.
 */
import { WHOLE } from '#src/config/units';
import type { FighterData } from '../FighterConfig';
import { MathUtil } from '../MathUtil';
import { HitRollKind } from '../skillEnums';

const less = (add = 0, drop = 0): number => (add - drop) / WHOLE;

type Chance = (attacker: FighterData, defender: FighterData) => number;

/** The chance of each outcome, 1 for certain. */
const chances: Readonly<Record<HitRollKind, Chance>> = {
  [HitRollKind.Penetrate]: (a, d) => less(a.penetrate, d.penetrate_resist_rate),
  // With hit 300 and dodge 100 this is 0.6 * 300 / 400 + 0.4 = 0.85. The absolute values are plain
  // fractions, not shares of WHOLE.
  [HitRollKind.Hit]: ({ hit = 0, absolute_hit = 0 }, { dodge = 0, absolute_dodge = 0 }) =>
    (0.6 * hit) / Math.max(1, hit + dodge) + 0.4 + absolute_hit - absolute_dodge,
  // The sides are swapped here, because warding is the defender's outcome.
  [HitRollKind.Ward]: (a, d) => less(d.ward_rate, a.penetrate_resist_rate),
  [HitRollKind.Luck]: (a, d) => less(a.luck_rate, d.luck_resist_rate),
  [HitRollKind.Violent]: (a, d) => less(a.violent, d.violent_resist_rate),
  [HitRollKind.Deadly]: (a, d) => less(a.deadly, d.deadly_resist_rate),
};

/** Always draws one number, even where the outcome is certain. */
export function probability(attacker: FighterData, defender: FighterData, kind: HitRollKind): boolean {
  const draw = MathUtil.seededRandomInt(1, WHOLE);
  return draw <= WHOLE * Math.min(1, Math.max(0, chances[kind](attacker, defender)));
}

/** Rolls a chance given in ten-thousandths. */
export function isDrawn(chance = 0): boolean {
  // A missing chance counts as 0 and fails, but still uses up a number.
  return MathUtil.seededRandomInt(1, WHOLE) <= chance;
}
