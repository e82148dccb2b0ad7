/** The week and month cards: a reward on purchase, and another on each of their days. */

import { handle } from '#server/game/handlers';
import { keptState } from '#server/game/keptState';
import { login, second } from '#server/game/moments';
import type { Player } from '#server/game/Player';
import { daysLater } from '#server/game/periods';
import { Code, refuse } from '#server/game/Refusal';
import { EXCLUSIVE_GRADE } from '#src/config/cards';
import { nextGameDay } from '#src/config/gameDay';
import type { Pair } from '#src/config/rows/Row';
import { CardMsg } from '#src/proto';
import { giveItems } from './bag';
import { mailUnclaimed } from './mails';
import { addToPurchase } from './payments';
import { vipOf } from './vip/grades';

const DAY = 86_400_000;

type Row = Tables['cfg_armamentsupply'];

interface Card {
  readonly row: Row;
  /** When its last day ends. */
  until: number;
  /** End of the first day whose reward is still to be given. */
  due: number;
  /** End of the last day that was claimed without the exclusive part, because the player's VIP level was too low. */
  lacking?: number;
}

const cardsOf = keptState('cards.cards', (_: Player) => new Map<number, Card>());

/** Starts a card, or adds its days to the running one. */
export function extendCard(player: Player, row: Row): void {
  const cards = heldCards(player);
  const today = nextGameDay(player.game.now());
  // The running day counts as the first one.
  const card = cards.get(row.id) ?? { row, until: daysLater(today, -1), due: today };
  card.until = daysLater(card.until, row.day ?? 0);
  cards.set(row.id, card);
}

addToPurchase((player, product) => {
  const row = [...player.game.st.getAllYueKa().values()].find(({ recharge_id }) => recharge_id === product.id);
  return row && { gains: row.buy_reward_prop ?? [], after: () => extendCard(player, row) };
});

const getsExclusives = (player: Player): boolean => vipOf(player) >= EXCLUSIVE_GRADE;

function dailyReward(player: Player, { daily_reward_prop = [], v4_only = [] }: Row): Pair[] {
  return [...daily_reward_prop, ...(getsExclusives(player) ? v4_only : [])];
}

/**
 * Mails the unclaimed rewards of past days, and today's exclusive part if the player has reached its VIP level since the
 * claim. Removes expired cards.
 */
function heldCards(player: Player): Map<number, Card> {
  const cards = cardsOf(player);
  const now = player.game.now();
  for (const [id, card] of cards) {
    const missed: Pair[] = [];
    for (; card.due <= Math.min(now, card.until); card.due = daysLater(card.due, 1)) {
      missed.push(...dailyReward(player, card.row));
    }
    if (card.lacking && getsExclusives(player)) {
      if (card.lacking > now) missed.push(...(card.row.v4_only ?? []));
      card.lacking = undefined;
    }
    mailUnclaimed(player, card.row.name, missed);
    if (card.until <= now) cards.delete(id);
  }
  return cards;
}

/** VIP functions need an active card of any kind. */
export const hasCard = (player: Player): boolean => heldCards(player).size > 0;

const isClaimed = (player: Player, { due }: Card): boolean => due > nextGameDay(player.game.now());

login.on(heldCards);
second.on(({ online }) => online.forEach(heldCards));

handle(CardMsg.list, (player) => ({
  card_info: Array.from(heldCards(player), ([card_id, card]) => ({
    card_id,
    // Today counts, too. A day in which the clocks change has 23 or 25 hours.
    leave_days: 1 + Math.round((card.until - nextGameDay(player.game.now())) / DAY),
    flag: isClaimed(player, card),
  })),
}));

handle(CardMsg.claimDaily, (player, { card_id }) => {
  const card = heldCards(player).get(card_id) ?? refuse(Code.expired);
  if (isClaimed(player, card)) refuse(Code.alreadyClaimed);
  giveItems(player, dailyReward(player, card.row));
  card.lacking = getsExclusives(player) ? undefined : card.due;
  card.due = daysLater(card.due, 1);
});
