interface Order {
  readonly row: Tables['cfg_inspire'];
  /** How often the bonus is bought. */
  readonly count: number;
  /** Challenges that one entry uses. */
  readonly times: number;
  /** What the player has. */
  readonly gold: number;
  /** Diamonds stand in where gold runs short. */
  readonly isAutoCost: boolean;
}

/** What buying a copy's bonus so many times takes. Gold steps come first. */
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

/** The counts that the player can choose from. */
export function inspireChoices({ inspire1 = [] }: Tables['cfg_inspire']): number[] {
  if (inspire1.length === 1) return [10];
  return Array.from({ length: Math.max(0, inspire1.length - 4) }, (_, i) => 5 + i);
}
