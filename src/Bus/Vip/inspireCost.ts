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

/** Returns the prices of `count` inspires in gold, which come first, and in diamonds. */
export function inspirePrices({ row, count, times, gold, isAutoCost }: Order) {
  const { inspire2: goldSteps = [], inspire1: diamondSteps = [] } = row;
  const inGold: number[] = [];
  let left = gold;
  for (const [, cost] of goldSteps.slice(0, count)) {
    if (isAutoCost && cost * times > left) break;
    inGold.push(cost * times);
    left -= cost * times;
  }
  const inDiamonds = diamondSteps.slice(0, count - inGold.length).map(([, cost]) => cost * times);
  return { inGold, inDiamonds };
}

/** Returns the cost of buying `count` inspires. */
export function inspireCost(order: Order) {
  const { inGold, inDiamonds } = inspirePrices(order);
  return {
    costGold: sumBy(inGold, (price) => price),
    costDiamonds: sumBy(inDiamonds, (price) => price),
    countGold: inGold.length,
    countDiamonds: order.count - inGold.length,
  };
}

/** Returns the counts that the player can choose from. */
export function inspireChoices({ inspire1 = [] }: Tables['cfg_inspire']): number[] {
  if (inspire1.length === 1) return [10];
  return Array.from({ length: Math.max(0, inspire1.length - 4) }, (_, i) => 5 + i);
}
