/** Group PvP: entering a match alone or as a team, the boards, and the rewards for points. */
import { giveItems } from '#server/features/bag/index';
import { dailyChallenges } from '#server/features/challenges';
import { isFunctionOpen } from '#server/features/functions';
import { addTeamCopy } from '#server/features/teams/index';
import { handle } from '#server/game/handlers';
import { keptState } from '#server/game/keptState';
import { Deed, did, login, second } from '#server/game/moments';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import { EGroupPVPRank, EGroupPVPStatus, GROUP_PVP_FUNCTION, GROUP_SIZE, groupPVPCopyId } from '#src/config/groupPvp';
import { GroupArenaMsg } from '#src/proto';
import { confirmOrder, isAloneIn, moveOn, moveOnIfDone, resume, seatOf, settle, startMatch } from './match';
import { boardOf, claimableBy, placeOf, seasonOf, standingOf, tierOf } from './season';

/** How long an abandoned match waits for its players after its deadline. */
const RETURN_SECONDS = 60;

const challenges = dailyChallenges(groupPVPCopyId);
/** The start of the season that was last announced to the player. */
const announcedOf = keptState('groupPvp.told', (_: Player) => ({ begin: 0 }));

function checkOpen(player: Player): void {
  if (!isFunctionOpen(player, GROUP_PVP_FUNCTION)) refuse(Code.notOpen);
}

// ── The season ──

function pushSeason(player: Player): void {
  const { begin, end } = seasonOf(player.game);
  announcedOf(player).begin = begin;
  player.push(GroupArenaMsg.seasonTimes, { begin_time: begin, end_time: end });
}

/**
 * The client greets the player with a dialog if it learns of the season before the login's reply. A season lasts a
 * month, so only a new one is announced that way; a known one follows the reply.
 */
function pushSeasonAtLogin(player: Player): void {
  if (announcedOf(player).begin === seasonOf(player.game).begin) queueMicrotask(() => pushSeason(player));
  else pushSeason(player);
}

handle(GroupArenaMsg.season, (player) => {
  const { begin, end } = seasonOf(player.game);
  const { score, claimed } = standingOf(player);
  return {
    ...challenges.counts(player),
    ...challenges.purchases(player),
    begin_time: begin,
    end_time: end,
    arena_data: {
      rank: tierOf(player),
      rank_score: score,
      rank_num: placeOf(player, player.world),
      rank_cross: placeOf(player),
      rank_reward_get: claimed,
    },
  };
});

handle(GroupArenaMsg.buyChallenge, (player) => {
  checkOpen(player);
  return challenges.buy(player);
});

handle(GroupArenaMsg.ranking, ({ game, world }, { type }) => ({
  rank_item: boardOf(game, seasonOf(game), type === EGroupPVPRank.cross ? undefined : world),
}));
handle(GroupArenaMsg.lastRanking, ({ game }) => ({ rank_item: [...seasonOf(game).lastBoard] }));

handle(GroupArenaMsg.claimPointsReward, (player, { id }) => {
  const { claimed } = standingOf(player);
  if (claimed.includes(id)) refuse(Code.alreadyClaimed);
  const { awards } = claimableBy(player).find((row) => row.id === id) ?? refuse(Code.notEnoughPoints);
  giveItems(player, awards);
  claimed.push(id);
});

// ── A match ──

/** A settled match keeps only those who still watch it. */
function isInMatch(player: Player): boolean {
  const { match } = seatOf(player);
  return match !== undefined && (player.isOnline || !match.isSettled);
}

function enter(leader: Player, members: readonly Player[]): void {
  for (const player of members.filter(({ isBot }) => !isBot)) {
    challenges.take(player, 1);
    did(player, Deed.groupPvp);
  }
  startMatch(leader, members);
}

handle(GroupArenaMsg.match, (player) => {
  checkOpen(player);
  if (isInMatch(player)) refuse(Code.inMatch);
  if (challenges.left(player) === 0) refuse(Code.noTriesLeft);
  enter(player, [player]);
});

addTeamCopy(groupPVPCopyId, {
  opensWith: GROUP_PVP_FUNCTION,
  size: GROUP_SIZE,
  admit({ members }) {
    if (members.some((player) => !player.isBot && challenges.left(player) === 0)) refuse(Code.memberOutOfTries);
  },
  enter: ({ captain, members }) => enter(captain, members),
  isInside: ({ members }) => members.some(isInMatch),
});

handle(GroupArenaMsg.setOrder, (player, { role_id }) =>
  confirmOrder(player, seatOf(player).match ?? refuse(Code.expired), role_id),
);

/** A report of a finished bout is ignored and is not an error: the match may have moved on by its timer. */
handle(GroupArenaMsg.nextBattle, (player, { seq }) => {
  const { match, result } = seatOf(player);
  if (result) return;
  if (!match?.bout || seq > match.bout.seq) refuse(Code.badRequest);
  if (seq < match.bout.seq) return;
  match.done.add(player);
  moveOnIfDone(match);
});

handle(GroupArenaMsg.result, (player) => {
  const seat = seatOf(player);
  if (seat.match?.bout?.has_next === false) settle(seat.match);
  const result = seat.result ?? refuse(Code.badRequest);
  seat.match = undefined;
  return result;
});

second.on((world) => {
  const { begin } = seasonOf(world.game);
  for (const player of world.online) {
    if (announcedOf(player).begin !== begin) pushSeason(player);
    const { match } = seatOf(player);
    if (match && world.game.seconds >= match.until) moveOn(match);
    else if (match) moveOnIfDone(match);
  }
});

login.on((player) => {
  pushSeasonAtLogin(player);
  const seat = seatOf(player);
  const { match } = seat;
  // A match pauses while all its players are offline. A player who returns after the deadline finds it settled.
  if (match && isAloneIn(player, match) && player.game.seconds >= match.until + RETURN_SECONDS) settle(match);
  if (claimableBy(player).length > 0) player.push(GroupArenaMsg.rewardWaiting, {});
  if (match && !match.isSettled) {
    resume(player, match);
    return;
  }
  seat.match = undefined;
  player.push(GroupArenaMsg.matchState, { status: EGroupPVPStatus.default });
  if (match)
    player.push(GroupArenaMsg.endedOffline, { success: seat.result?.success ?? 0, score: seat.result?.get_score ?? 0 });
});
