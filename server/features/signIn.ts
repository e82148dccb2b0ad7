/** Daily sign-in: a reward for each day, cumulative rewards, and paid make-ups for missed days. */

import { set } from '#engine';
import { handle } from '#server/game/handlers';
import { keptState } from '#server/game/keptState';
import { Deed, did } from '#server/game/moments';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import { nextGameDay } from '#src/config/gameDay';
import { SignInMsg } from '#src/proto';
import { demand, pay } from './assets';
import { giveItems } from './bag';
import { mailUnclaimed } from './mails';

/**
 * Row of the activity table whose `cost` is the price of one made-up day.
 */
const SIGN_IN = 1;
const DAY = 86_400_000;

interface Calendar {
  /** End of the game day on which this round began. */
  began: number;
  /**
   * Days signed in this round, made-up ones included. It is also the index of the next award.
   */
  signed: number;
  /** The claimed cumulative rewards, numbered from 1. */
  rewards: number[];
  /** End of the game day of the last sign-in. */
  last: number;
}

const stateOfCalendar = keptState('signIn.calendar', (player: Player): Calendar => newRound(player));

/**
 * A `last` of 0 equals no end of a game day, so the player can sign in at once.
 */
const newRound = ({ game }: Player): Calendar => ({
  began: nextGameDay(game.now()),
  signed: 0,
  rewards: [],
  last: 0,
});

const daysOf = ({ game }: Player) => game.st.getSignInData();

const isSignedToday = ({ game }: Player, { last }: Calendar): boolean => last === nextGameDay(game.now());

/** A new round starts on the morning after the last day. Unclaimed rewards are mailed. */
function calendarOf(player: Player): Calendar {
  const calendar = stateOfCalendar(player);
  // A completed round stays until its last day is over. Otherwise the player could sign in again
  // on that day, as the first day of a new round.
  if (calendar.signed < daysOf(player).length || isSignedToday(player, calendar)) return calendar;
  const left = player.game.st.getCumulative().filter((_, index) => !calendar.rewards.includes(index + 1));
  mailUnclaimed(
    player,
    '累计签到',
    left.flatMap(({ add_award }) => (add_award ? [add_award] : [])),
  );
  return set(calendar, newRound(player));
}

/** Days of the round that can be made up for. */
function missedDays(player: Player, calendar: Calendar): number {
  const { began, signed } = calendar;
  const isSigned = Number(isSignedToday(player, calendar));
  // Rounding absorbs days of 23 or 25 hours when the clocks change.
  const daysBefore = Math.round((nextGameDay(player.game.now()) - began) / DAY);
  // The first term is the past days minus those signed before today; the second keeps one award
  // back for today if it is still unsigned. On the third day of a three-day round with one day
  // signed, that is min(2 - 1, 3 - 1 - 1) = 1.
  return Math.max(0, Math.min(daysBefore - (signed - isSigned), daysOf(player).length - signed - (1 - isSigned)));
}

function stateMessage(player: Player) {
  const calendar = calendarOf(player);
  const flag = isSignedToday(player, calendar) ? 1 : 0;
  return { sign_num: calendar.signed, repair_num: missedDays(player, calendar), flag };
}

handle(SignInMsg.CS_SIGNIN_MAIN_DATA, (player) => ({
  ...stateMessage(player),
  reward_num: calendarOf(player).rewards,
}));

handle(SignInMsg.CS_SIGNIN_ACTION, (player) => {
  const calendar = calendarOf(player);
  // No award is left only on the day the round was completed, since `calendarOf` starts a new
  // round afterwards.
  const { award } = daysOf(player)[calendar.signed] ?? refuse(Code.alreadyClaimed);
  // Today's own sign-in always comes first. Further requests on the same day pay for missed days,
  // one at a time.
  if (isSignedToday(player, calendar)) {
    if (missedDays(player, calendar) === 0) refuse(Code.alreadyClaimed);
    const price = player.game.st.getActivityData(SIGN_IN)?.cost;
    const prices = price ? [price] : [];
    // Comes before the gift, so that a player who cannot pay receives nothing.
    demand(player, prices);
    giveItems(player, [award]);
    pay(player, prices);
  } else {
    giveItems(player, [award]);
    // A made-up day needs no such update, as `last` already stands for today, and it does not
    // count as a sign-in deed.
    calendar.last = nextGameDay(player.game.now());
    did(player, Deed.signIn);
  }
  calendar.signed++;
  return stateMessage(player);
});

handle(SignInMsg.CS_SIGNIN_REWARD, (player, { reward }) => {
  const calendar = calendarOf(player);
  // Rewards are numbered from 1, so 0 or a number past the end finds no row and is refused.
  const row = player.game.st.getCumulative()[reward - 1] ?? refuse(Code.badRequest);
  if (calendar.rewards.includes(reward)) refuse(Code.alreadyClaimed);
  if (!row.add_award || calendar.signed < row.id) refuse(Code.taskNotDone);
  giveItems(player, [row.add_award]);
  calendar.rewards = [...calendar.rewards, reward];
  return { reward_num: calendar.rewards };
});
