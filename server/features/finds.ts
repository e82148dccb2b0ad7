import type { Player } from '#server/game/Player';
import { sumPairs } from '#server/game/sumPairs';
import type { Pair } from '#src/config/rows/Row';

/** Average number of seconds per find. */
const SECONDS_FOR_ONE = 300;

/** Picks a weighted index. `random` is between 0 and 1. */
export function pick(weights: readonly number[], random: number): number {
  let rest = random * weights.reduce((sum, weight) => sum + weight, 0);
  return weights.findIndex((weight) => {
    rest -= weight;
    return rest < 0;
  });
}

/** Returns the items found in the stage's field in that time. Items early in the stage's list are the most common. */
export function finds({ game: { random } }: Player, seconds: number, stage?: Tables['cfg_instanceplot']): Pair[] {
  const items = stage?.drop_item ?? [];
  if (items.length === 0 || seconds === 0) return [];
  const weights = items.map((_, i) => 1 / (i + 1));
  const count = Math.floor(seconds / SECONDS_FOR_ONE + random());
  return sumPairs(Array.from({ length: count }, () => [items[pick(weights, random())]!, 1]));
}
