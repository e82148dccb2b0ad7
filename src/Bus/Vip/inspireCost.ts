interface Order {
  readonly row: Tables['cfg_inspire'];
  /** Number of inspires to buy. */
  readonly count: number;
  /** Number of challenges that one entry uses. */
  readonly times: number;
  /** The player's gold. */
  readonly gold: number;
  /** Whether diamonds are spent when gold runs out. */
  readonly isAutoCost: boolean;
}

/** Returns the cost of buying `count` inspires. Gold steps come first. */
export function inspireCost({ row, count, times, gold, isAutoCost }: Order) {
  const { inspire2: goldSteps = [], inspire1: diamondSteps = [] } = row;
  let costGold = 0;
  let countGold = 0;
  for (const [, cost] of goldSteps.slice(0, count)) {
    if (isAutoCost && costGold + cost * times > gold) break;
    costGold += cost * times;
    countGold++;
  }
  const countDiamonds = count - countGold;
  const costDiamonds = diamondSteps.slice(0, countDiamonds).reduce((sum, [, cost]) => sum + cost * times, 0);
  return { costGold, costDiamonds, countGold, countDiamonds };
}

/** Returns the counts that the player can choose from. */
export function inspireChoices({ inspire1 = [] }: Tables['cfg_inspire']): number[] {
  if (inspire1.length === 1) return [10];
  return Array.from({ length: Math.max(0, inspire1.length - 4) }, (_, i) => 5 + i);
}
