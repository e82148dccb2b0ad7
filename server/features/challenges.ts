/** Copies that can be entered a few times a day, and a few times more for diamonds. */

import { sumBy } from 'es-toolkit';
import { dailyCount } from '#server/game/dailyCount';
import { keptState } from '#server/game/keptState';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import type { Pair } from '#src/config/rows/Row';
import { Currency, pay } from './assets';
import { hasCard } from './cards';
import { mailEnding } from './farewells';
import { pushInspireBonus } from './inspireBonus';
import { entries } from './tasks/entries';
import { privilegesOf } from './vip/grades';

interface InspiredRun extends Inspires {
  /** Number of challenges that the run costs. It multiplies the price and bonus of an inspire. */
  readonly times: number;
}

interface Inspires {
  diamond_inspire: number;
  gold_inspire: number;
}

/** Returns how many challenges of a copy a player of this VIP grade can put into one entry while a card runs. */
export const mostWithCard = (player: Player, copy: number): number =>
  privilegesOf(player)
    ?.vip_challenge?.find(([kind]) => kind === copy)
    ?.at(-1) ?? 1;

/** Returns how many challenges of a copy the player can put into one entry now. */
export const mostAtOnce = (player: Player, copy: number): number => (hasCard(player) ? mostWithCard(player, copy) : 1);

/** How many free uses a player has a day, by the name of what is counted. */
export const freeUses = new Map<string, (player: Player) => number>();

/** Counts free uses, which return every day, and extra ones from purchases and items, which are kept until needed. */
export function dailyUses(name: string, freeOf: (player: Player) => number) {
  const usedToday = dailyCount(`${name}.usedToday`);
  const boughtToday = dailyCount(`${name}.boughtToday`);
  /** `spent` is how many of them the last use took. */
  const extraOf = keptState(`${name}.extra`, (_: Player) => ({ count: 0, spent: 0 }));
  freeUses.set(name, freeOf);
  const freeLeft = (player: Player): number => Math.max(0, freeOf(player) - usedToday(player).count);
  return {
    /** How many of the free ones are used. */
    used: (player: Player): number => usedToday(player).count,
    left: (player: Player): number => freeLeft(player) + extraOf(player).count,
    bought: (player: Player): number => boughtToday(player).count,
    buy(player: Player): void {
      extraOf(player).count++;
      boughtToday(player).count++;
    },
    add(player: Player, count: number): void {
      extraOf(player).count += count;
    },
    take(player: Player, count: number): void {
      const free = Math.min(count, freeLeft(player));
      const extra = extraOf(player);
      usedToday(player).count += free;
      extra.spent = Math.min(count - free, extra.count);
      extra.count -= extra.spent;
    },
    /** Takes back the last use. A free one of an earlier day can still be used today, and is not kept any longer. */
    giveBack(player: Player, count: number): void {
      const extra = extraOf(player);
      const spent = Math.min(extra.spent, count);
      extra.count += spent;
      usedToday(player).count -= count - spent;
    },
  };
}

/** Counts the challenges of a copy, by its row of cfg_instance. */
export function dailyChallenges(copy: number) {
  const rowOf = ({ game }: Player) => game.tables.cfg_instance.row(copy);
  const totalOf = (player: Player): number => rowOf(player)?.challenge_num ?? 0;
  const { left, take, add, buy, bought, giveBack } = dailyUses(`challenges.${copy}`, totalOf);
  const counts = (player: Player) => ({ challenge_num: left(player), challenge_total: totalOf(player) });
  const purchases = (player: Player) => ({
    buy_num: bought(player),
    buy_total: Number(rowOf(player)?.challenge_buy ?? 0),
  });
  entries.set(copy, (player) => ({ left: left(player), bought: bought(player) }));
  return {
    left,
    counts,
    purchases,
    take,
    grant: add,
    giveBack,
    /** Gives back what an interrupted run has cost. `cause` says in a mail and a dialog why it ended. */
    refund(player: Player, times: number, cause: string, paid: readonly Pair[] = []): void {
      giveBack(player, times);
      const price = paid.length > 0 ? '鼓舞的花费随信退还。' : '';
      const content = [`${cause}，消耗的${times}次挑战次数已经返还。${price}`];
      mailEnding(player, { title: [`${rowOf(player)?.instance_name}次数返还`], content, items: paid });
    },
    buy(player: Player) {
      const { buy_num, buy_total } = purchases(player);
      if (buy_num >= buy_total) refuse(Code.noTriesLeft);
      const prices = rowOf(player)?.challenge_price ?? [];
      pay(player, [[Currency.diamond, prices[Math.min(buy_num, prices.length - 1)]?.[1] ?? 0]]);
      buy(player);
      return counts(player);
    },
    mostAtOnce: (player: Player): number => mostAtOnce(player, copy),
  };
}

const payments = [
  { kind: 1, count: 'diamond_inspire', steps: 'inspire1', currency: Currency.diamond },
  { kind: 2, count: 'gold_inspire', steps: 'inspire2', currency: Currency.gold },
] as const;

/** Sells the next inspire of a run, by the copy's row of cfg_inspire. */
export function buyInspire(player: Player, row: number, bought: InspiredRun, payment: number): Inspires {
  const { count, steps, currency } = payments.find(({ kind }) => kind === payment) ?? refuse(Code.badRequest);
  const [, price] = player.game.st.getInspireData(row)?.[steps]?.[bought[count]] ?? refuse(Code.noTriesLeft);
  pay(player, [[currency, price * bought.times]]);
  bought[count]++;
  pushInspireBonus(player, row, bought.times);
  return { diamond_inspire: bought.diamond_inspire, gold_inspire: bought.gold_inspire };
}

/** Returns what the player has paid for the inspires of a run. */
export function inspireCost({ game }: Player, row: number, run: InspiredRun): Pair[] {
  return payments.flatMap(({ count, steps, currency }) => {
    const prices = game.st.getInspireData(row)?.[steps]?.slice(0, run[count]) ?? [];
    const total = run.times * sumBy(prices, ([, price]) => price);
    return total > 0 ? [[currency, total] as const] : [];
  });
}

/** Returns what the inspires of a run add, as [attribute, value]. */
export function inspireBonuses({ game }: Player, row: number, run: InspiredRun): Pair[] {
  const shares = (run.diamond_inspire + run.gold_inspire) * run.times;
  return (game.st.getInspireData(row)?.property ?? []).map(([id, value]) => [id, value * shares]);
}
