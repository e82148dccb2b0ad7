/** The arena: matchmaking, the fight, and the daily and season rewards. */

import { set } from '#engine';
import { giveAssets } from '#server/features/assets';
import { dailyChallenges } from '#server/features/challenges';
import { type Duel, duel, lookOf, Outcome, outcomeNames } from '#server/features/duels/duel';
import { closestTo, noteMatch, opponentsOf } from '#server/features/duels/rivals';
import { tellEnding } from '#server/features/farewells';
import { isFunctionOpen } from '#server/features/functions';
import { mailUnclaimed } from '#server/features/mails';
import { otherOf } from '#server/features/social/relations';
import { handle } from '#server/game/handlers';
import { keptState } from '#server/game/keptState';
import { Deed, did, login, second } from '#server/game/moments';
import type { Player } from '#server/game/Player';
import { daysLater } from '#server/game/periods';
import { Code, refuse } from '#server/game/Refusal';
import { nextGameDay } from '#src/config/gameDay';
import { ArenaMsg, type Draft, type Sc_10450006 } from '#src/proto';
import { seasonOf, tierOf } from './season';

/** Row of cfg_instance. */
const ARENA = 101;
/** Row of cfg_functionopen. */
const FUNCTION = 380914;
const HONOUR = 3;
const SEARCH_SECONDS = 3;
/** The opponent is picked from this many players of similar strength. */
const CANDIDATES = 6;
/** A page that is opened later than this tells the fight's result instead of showing the fight. */
const RESUMABLE_SECONDS = 180;

type Result = Omit<Draft<Sc_10450006>, 'res'>;

/** How many other pages can still ask for a match's result. */
const MOST_PAGES = 3;

type Pages = readonly (string | undefined)[];

interface Search {
  readonly since: number;
  readonly wantsMore: boolean;
}

interface Match {
  readonly rival: Player;
  readonly enteredAt: number;
  readonly wantsMore: boolean;
  /** The page that shows the fight. */
  page?: string | undefined;
  /** The pages that showed it before, such as another device's. */
  pagesBefore?: Pages;
  /** Number of challenges that the fight has cost. */
  times: number;
  duel?: Duel;
  result?: Result;
}

interface Daily {
  /** Unclaimed honour. */
  award: number;
  /** In seconds. */
  settledAt: number;
  /** In milliseconds. */
  until: number;
}

interface Arena {
  search?: Search | undefined;
  match?: Match | undefined;
  /** The result of the match before, for another device that still shows it. */
  last?: Result | undefined;
  /** The pages that have shown that match. */
  lastPages?: Pages;
}

const stateOfArena = keptState('arena.match', (_: Player): Arena => ({}));
const dailyOf = keptState('arena.daily', (_: Player): Daily => ({ award: 0, settledAt: 0, until: 0 }));
const challenges = dailyChallenges(ARENA);

function checkOpen(player: Player): void {
  if (!isFunctionOpen(player, FUNCTION)) refuse(Code.notOpen);
}

// ── Counts and the daily reward ──

/**
 * Returns the daily reward for the player's tier. It is available right after a player's first fight. The first call of
 * a day mails an earlier one that was not claimed.
 */
function dailyAward(player: Player): Daily {
  const daily = dailyOf(player);
  const { world, game } = player;
  const score = seasonOf(world).dailyScoreOf(player);
  if (score === 0 || game.now() < daily.until) return daily;
  const until = nextGameDay(game.now());
  const settledAt = daysLater(until, -1) / 1000;
  if (daily.award > 0) mailUnclaimed(player, '竞技场每日', [[HONOUR, daily.award]]);
  return set(daily, { award: tierOf(world, score)?.award ?? 0, settledAt, until });
}

handle(ArenaMsg.REQ_MAIN_DATA, (player) => {
  const season = seasonOf(player.world);
  const { score, fights, wins } = season.entryOf(player);
  const [race_date_begin, race_date_end] = [season.from / 1000, season.until / 1000];
  const standing = { rank: tierOf(player.world, score)?.id ?? 1, rank_score: score, rank_num: season.placeOf(player) };
  return {
    ...challenges.counts(player),
    ...challenges.purchases(player),
    race_data: { race_date_begin, race_date_end, race_time: fights, race_vic_time: wins },
    arena_data: { ...standing, last_daily_time: dailyAward(player).settledAt },
  };
});

handle(ArenaMsg.REQ_YESTERDAY_CAN_GET, (player) => ({ num: dailyAward(player).award }));

handle(ArenaMsg.REQ_GET_YESTERDAY_AWARD, (player) => {
  const daily = dailyAward(player);
  if (daily.award === 0) refuse(Code.alreadyClaimed);
  giveAssets(player, [[HONOUR, daily.award]]);
  daily.award = 0;
});

/** The client adds the new challenge itself, so the reply has the counts from before the purchase. */
handle(ArenaMsg.REQ_BUY_CHALLENGE_NUM, (player) => {
  checkOpen(player);
  const before = challenges.counts(player);
  challenges.buy(player);
  return before;
});

// ── Boards ──

handle(ArenaMsg.REQ_GET_RANK, ({ world }) => ({ rank_data: seasonOf(world).board }));
handle(ArenaMsg.REQ_GET_LAST_RANK, (player) => {
  const season = seasonOf(player.world);
  const { board, endedAt } = season.last;
  return { rank_data: [...board], end_time: endedAt, own: season.lastRowOf(player) };
});

// ── The match ──

handle(ArenaMsg.REQ_START_PP, (player, { multi_flag }) => {
  checkOpen(player);
  if (challenges.left(player) === 0) refuse(Code.noTriesLeft);
  const arena = stateOfArena(player);
  const { match } = arena;
  // A fight counts even if the player didn't watch it to the end.
  const result = match?.duel && settle(player, match, match.duel);
  if (match) arena.lastPages = pagesOf(match);
  set(arena, { match: undefined, last: result ?? arena.last });
  arena.search = { since: player.game.seconds, wantsMore: multi_flag };
});

const pagesOf = ({ page, pagesBefore = [] }: Match): Pages => [page, ...pagesBefore];

/** Whether the player's page shows the match. If another device has begun it, the page may still show the one before. */
const isShown = ({ client }: Player, match: Match): boolean => pagesOf(match).includes(client?.page);

/** Notes that the player's page shows the match from now on. */
function show({ client }: Player, match: Match): void {
  const others = pagesOf(match).filter((page) => page !== client?.page);
  set(match, { page: client?.page, pagesBefore: others.slice(0, MOST_PAGES) });
}

/** Also cancels a match whose fight hasn't begun, since its push may not have reached the player yet. */
handle(ArenaMsg.REQ_CANCEL_PP, (player) => {
  const arena = stateOfArena(player);
  arena.search = undefined;
  if (!arena.match?.duel) arena.match = undefined;
});

second.on((world) => {
  for (const player of world.online) {
    if (dailyOf(player).award > 0) dailyAward(player);
    const { search } = stateOfArena(player);
    if (search && world.game.seconds - search.since >= SEARCH_SECONDS) findRival(player, search);
  }
});

function findRival(player: Player, { wantsMore }: Search): void {
  const { game } = player;
  const candidates = closestTo(player, opponentsOf(player), CANDIDATES);
  const rival = candidates[Math.floor(game.random() * candidates.length)];
  if (!rival) return;
  const match = { rival, wantsMore, enteredAt: game.seconds, times: 0, page: player.client?.page };
  set(stateOfArena(player), { search: undefined, match });
  player.push(ArenaMsg.REQ_INTO_FIGHT, enemyOf(match));
}

const recordOf = (rival: Player) => {
  const { fights, wins } = seasonOf(rival.world).entryOf(rival);
  return { role_name: rival.nickname, win_num: wins, play_num: fights, role_hero_data: lookOf(rival) };
};

const enemyOf = ({ rival, enteredAt }: Match) => ({ enter_time: enteredAt, ...recordOf(rival) });

/** Challenges are spent when the fight begins. A repeated request returns the same fight. */
function fightOut(player: Player, match: Match): Duel {
  if (!match.duel) {
    match.times = match.wantsMore ? Math.min(challenges.mostAtOnce(player), Math.max(1, challenges.left(player))) : 1;
    match.duel = duel(player, match.rival, ARENA);
    challenges.take(player, match.times);
    did(player, Deed.arena, match.times);
    noteMatch(player, match.duel.outcome === Outcome.won);
  }
  return match.duel;
}

function settle(player: Player, match: Match, { outcome }: Duel): Result {
  if (match.result) return match.result;
  const { world } = player;
  const season = seasonOf(world);
  const before = season.placeOf(player);
  const add_score = season.note(player, match.rival, outcome, match.times);
  const { score } = season.entryOf(player);
  const tier = tierOf(world, score);
  const rank_id = season.placeOf(player);
  match.result = {
    is_win: arenaResult[outcome],
    total_score: score,
    level_score: tier?.ranking[1] ?? score,
    config_id: tier?.id ?? 1,
    rank_id,
    add_score,
    change_rank: before ? before - rank_id : 0,
  };
  return match.result;
}

const arenaResult = { [Outcome.won]: 1, [Outcome.draw]: 2, [Outcome.lost]: 0 };

handle(ArenaMsg.REQ_FIGHT_COMMAND, (player) => {
  const match = stateOfArena(player).match ?? refuse(Code.badRequest);
  show(player, match);
  return { war_command: fightOut(player, match).report };
});

handle(ArenaMsg.REQ_FIGHT_RESULT, (player) => {
  const { match, last } = stateOfArena(player);
  return match?.duel && isShown(player, match) ? settle(player, match, match.duel) : (last ?? refuse(Code.badRequest));
});

handle(ArenaMsg.REQ_EXIT_ARENA, (player) => {
  const arena = stateOfArena(player);
  if (arena.match?.result) set(arena, { match: undefined, last: arena.match.result });
});

login.on((player) => {
  const arena = stateOfArena(player);
  const { match } = arena;
  arena.search = undefined;
  if (!match) return;
  const { duel } = match;
  if (duel && !match.result && player.game.seconds - match.enteredAt < RESUMABLE_SECONDS) {
    // A page that still shows the match before asks for the result of that one.
    if (!arena.lastPages?.includes(player.client?.page)) show(player, match);
    player.push(ArenaMsg.resumeFight, { ...enemyOf(match), war_command: duel.report });
    return;
  }
  // The page that shows the match will ask for the fight or its result, unless the player has given the search up.
  if (match.page === player.client?.page) return;
  arena.match = undefined;
  if (!duel) return;
  const last = settle(player, match, duel);
  arena.last = last;
  const outcome = outcomeNames[duel.outcome];
  tellEnding(
    player,
    `你离开后，竞技场对${match.rival.nickname}的比赛已经结束：${outcome}，当前积分${last.total_score}。`,
  );
});

// ── Friends ──

handle(ArenaMsg.fightFriend, (player, { friend_id }) => {
  const rival = otherOf(player, friend_id);
  const { report, outcome } = duel(player, rival, ARENA);
  return { war_command: report, is_win: arenaResult[outcome], ...recordOf(rival) };
});
