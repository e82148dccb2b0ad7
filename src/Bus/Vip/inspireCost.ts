import { sumBy } from 'es-toolkit';

interface Order {
  readonly row: Pick<Tables['cfg_inspire'], 'inspire1' | 'inspire2'>;
  /** Number of inspires to buy. */
  readonly count: number;
  /** Number of challenges that one entry uses. */
  readonly times: number;
  /** The player's gold. */
  readonly gold: number;
  /** Whether diamonds are spent when gold runs out. */
  readonly isAutoCost: boolean;
}

/** Returns the cost of buying `count` inspires, first in gold and then in diamonds. */
export function inspireCost({ row, count, times, gold, isAutoCost }: Order) {
  const { inspire2: goldSteps = [], inspire1: diamondSteps = [] } = row;
  let [costGold, countGold] = [0, 0];
  for (const [, cost] of goldSteps.slice(0, count)) {
    if (isAutoCost && costGold + cost * times > gold) break;
    costGold += cost * times;
    countGold++;
  }
  const countDiamonds = count - countGold;
  const costDiamonds = times * sumBy(diamondSteps.slice(0, countDiamonds), ([, cost]) => cost);
  return { costGold, costDiamonds, countGold, countDiamonds };
}

/** Returns the counts that the player can choose from. */
export function inspireChoices({ inspire1 = [] }: Tables['cfg_inspire']): number[] {
  if (inspire1.length === 1) return [10];
  return Array.from({ length: Math.max(0, inspire1.length - 4) }, (_, i) => 5 + i);
}
