import { keptState } from '#server/game/keptState';
import type { Player } from '#server/game/Player';
import { periodStart } from '#server/game/periods';

type Goods = Tables['cfg_marketItemgene'];

interface Purchase {
  readonly count: number;
  /** Time of the last purchase, in milliseconds. */
  readonly at: number;
}

export const purchasesOf = keptState('shops.limits.purchases', (_: Player) => new Map<number, Purchase>());

/** Returns the purchase limit and the start of its period. If the row has several limits, the first one applies. */
function limitOf(row: Goods, now: number): { readonly most: number; readonly since: number } | undefined {
  const { permanent_purchase, buy, buy_time = 0, daily_purchase, daily_reply = 0, weekly_purchase } = row;
  if (permanent_purchase) return { most: permanent_purchase, since: 0 };
  if (buy) return { most: buy, since: now - 1000 * buy_time };
  if (daily_purchase) return { most: daily_purchase, since: periodStart(now, daily_reply) };
  const [weekday, hour] = row.weekly_reply ?? [1, 0];
  return weekly_purchase ? { most: weekly_purchase, since: periodStart(now, hour, weekday) } : undefined;
}

/** Pieces bought in the running period. */
export function boughtNow(player: Player, row: Goods): number {
  const purchase = purchasesOf(player).get(row.id);
  const since = limitOf(row, player.game.now())?.since ?? 0;
  return purchase && purchase.at > since ? purchase.count : 0;
}

export const leftNow = (player: Player, row: Goods): number =>
  (limitOf(row, player.game.now())?.most ?? Number.POSITIVE_INFINITY) - boughtNow(player, row);

export function notePurchase(player: Player, row: Goods, count: number): void {
  purchasesOf(player).set(row.id, { count: boughtNow(player, row) + count, at: player.game.now() });
}
