/** The week and the month card: goods at once, and some more on each of their days. */
import { nextGameDay } from '../../src/framework/time/gameDay';
import { handle } from '../game/handlers';
import type { Player } from '../game/Player';
import { Code, refuse } from '../game/Refusal';
import { stateOf } from '../game/stateOf';
import { giveGains } from './bag';
import { addToPurchase } from './payments';
import { vipOf } from './vip/grades';

const DAY = 86_400_000;
const EXCLUSIVE_GRADE = 4;

interface Card {
  /** When its last day ends. */
  readonly until: number;
  /** Until then nothing more can be claimed. */
  readonly claimedUntil: number;
}

const cardsOf = stateOf((_: Player) => new Map<number, Card>());

addToPurchase((player, product) => {
  const rows = [...player.game.st.getAllYueKa().values()];
  const row = rows.find(({ recharge_id }) => recharge_id === product.id);
  if (!row) return undefined;
  const extend = (): void => {
    const now = player.game.now();
    const held = cardsOf(player).get(row.id);
    const isHeld = held && held.until > now;
    // The running day counts as the first one.
    const start = isHeld ? held.until : nextGameDay(now) - DAY;
    cardsOf(player).set(row.id, { claimedUntil: 0, ...(isHeld && held), until: start + (row.day ?? 0) * DAY });
  };
  return { gains: row.buy_reward_prop ?? [], after: extend };
});

handle(10540001, (player) => {
  const now = player.game.now();
  const held = [...cardsOf(player)].filter(([, { until }]) => until > now);
  return {
    card_info: held.map(([card_id, { until, claimedUntil }]) => ({
      ...{ card_id, leave_days: Math.ceil((until - now) / DAY), flag: claimedUntil > now },
    })),
  };
});

handle(10540002, (player, { card_id }) => {
  const now = player.game.now();
  const card = cardsOf(player).get(card_id);
  const row = player.game.st.getAllYueKa().get(String(card_id));
  if (!card || !row || card.until <= now) return refuse(Code.expired);
  if (card.claimedUntil > now) refuse(Code.alreadyClaimed);
  const { daily_reward_prop = [], v4_only = [] } = row;
  giveGains(player, [...daily_reward_prop, ...(vipOf(player) >= EXCLUSIVE_GRADE ? v4_only : [])]);
  cardsOf(player).set(card_id, { ...card, claimedUntil: nextGameDay(now) });
});
