/** Challenges of the neutral bosses. They come back one by one, up to a maximum. */

import { Currency, pay } from '#server/features/assets';
import { entries } from '#server/features/tasks/entries';
import { vipOf } from '#server/features/vip/grades';
import { dailyCount } from '#server/game/dailyCount';
import { keptState } from '#server/game/keptState';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import { purchaseLimit } from '#src/config/challengePurchases';

export const COPY_TYPE = 10;

const boughtToday = dailyCount('bosses.neutral.boughtToday');
/** `since`: when the next challenge began to come back, in seconds. */
const storedOf = keptState('bosses.neutral.entries', (player: Player) => ({ left: rulesOf(player).total, since: 0 }));

function rulesOf({ game }: Player) {
  const { challenge_num = 0, challenge_cd = 3600, challenge_price = [] } = game.st.getCopyOneData(COPY_TYPE) ?? {};
  return { total: challenge_num, period: challenge_cd, prices: challenge_price };
}

/** Returns the stock with what has come back by now. Tickets can raise it above the maximum. */
function stockOf(player: Player) {
  const stock = storedOf(player);
  const { total, period } = rulesOf(player);
  const now = player.game.seconds;
  const regained = Math.max(0, Math.min(total - stock.left, Math.floor((now - stock.since) / period)));
  stock.left += regained;
  stock.since = stock.left >= total ? now : stock.since + regained * period;
  return stock;
}

export function entryCounts(player: Player) {
  const { left, since } = stockOf(player);
  const { total, period } = rulesOf(player);
  return {
    surplus_num: left,
    total_num: total,
    surplus_time: left >= total ? 0 : since + period - player.game.seconds,
    buy_num: boughtToday(player).count,
  };
}

/** Takes as many as are left, up to `most`, and returns their number. Refuses if there is none. */
export function takeEntries(player: Player, most: number): number {
  const stock = stockOf(player);
  const taken = Math.min(most, stock.left) || refuse(Code.noTriesLeft);
  stock.left -= taken;
  return taken;
}

export function addEntries(player: Player, count: number): void {
  stockOf(player).left += count;
}

export function buyEntry(player: Player): void {
  const bought = boughtToday(player);
  const { total, prices } = rulesOf(player);
  if (stockOf(player).left >= total) refuse(Code.badRequest);
  if (bought.count >= purchaseLimit(player.game.st.getCopyOneData(COPY_TYPE), vipOf(player))) refuse(Code.noTriesLeft);
  const [, price] = prices[bought.count] ?? refuse(Code.noTriesLeft);
  pay(player, [[Currency.diamond, price]]);
  bought.count++;
  addEntries(player, 1);
}

entries.set(COPY_TYPE, (player) => ({ left: stockOf(player).left, bought: boughtToday(player).count }));
