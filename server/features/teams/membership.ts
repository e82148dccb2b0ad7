/** Requests for finding a team and managing its members. */

import { addChannel, Channel, type ChatLine, say } from '#server/features/chat';
import { closestTo, isRival, rivalsOf } from '#server/features/duels/rivals';
import { guildOf } from '#server/features/guild/index';
import { hasBlocked } from '#server/features/social/index';
import { handle } from '#server/game/handlers';
import { login, logout, second } from '#server/game/moments';
import type { Player } from '#server/game/Player';
import { pushTo } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import { stateOf } from '#server/game/stateOf';
import { TeamMsg } from '#src/proto';
import { identityOf, infoOf, teamInfo } from './messages';
import { admit, answerInvitation, apply, appoint, endCheck, found, invite, leave, replaceCaptain } from './roster';
import { isAway, isPresent, joinedTeam, mayTeamUp, requireTeam, type Team, targetsOf, teamById, teamsOf } from './Team';

const AGREES = 1;
const [ONLINE, OFFLINE] = [1, 2];
/**
 * Any other type of recruiting call goes to the nation channel.
 */
const TO_GUILD = 2;
/** Seconds after which an absent captain is replaced. A short loss of the connection doesn't cost the post. */
const LONGEST_ABSENCE = 60;
/** Seconds after which a team is dissolved if all its players are away. Its bots are free for others then. */
const LONGEST_BREAK = 600;
/**
 * In milliseconds, to match game.now(), unlike the limits above, which are compared with
 * game.seconds.
 */
const PAUSE_MS = 5000;
/** Number of bots offered for invitation. */
const MOST_STRANGERS = 12;

const shouterOf = stateOf((_: Player) => ({ lastAt: 0 }));

const playerOf = (player: Player, id: number | bigint): Player =>
  player.world.playerById(id) ?? refuse(Code.noSuchPlayer);

const requireOpen = (player: Player): void => {
  if (!mayTeamUp(player)) refuse(Code.notOpen);
};

/**
 * Tells the teammates but not the player himself. Without a team the list is empty and nobody is
 * told.
 */
function pushPresence(player: Player, state: number): void {
  const others = joinedTeam(player)?.members.filter((member) => member !== player) ?? [];
  pushTo(others, TeamMsg.onlineChanged, { role_id: player.id, state });
}

const chatOf = stateOf((_: Team): ChatLine[] => []);

// A player without a team gets undefined, and so no channel. The history belongs to the team, so a
// member who joins later shares the earlier lines.
addChannel(Channel.team, (player) => {
  const team = joinedTeam(player);
  return team && { hearers: team.members.filter(({ isOnline }) => isOnline), history: chatOf(team) };
});

login.on((player) => pushPresence(player, ONLINE));
// The seat in the team stays for now; the loop below decides about long absences. A running ready
// check ends at once, and all teams' invitations to the player are withdrawn.
logout.on((player) => {
  pushPresence(player, OFFLINE);
  const team = joinedTeam(player);
  if (team?.check) endCheck(team, Code.memberAway);
  for (const { invitations } of teamsOf(player.world)) invitations.delete(player);
});

second.on((world) => {
  for (const team of teamsOf(world)) {
    // Bots always count as present, so a bot captain is not replaced here.
    if (isAway(team.captain, LONGEST_ABSENCE)) replaceCaptain(team);
    const players = team.members.filter((member) => !isRival(member));
    // A single player who is present, or gone for less than 600 seconds, keeps the places of all.
    // The filtered list is separate from team.members, so leave can change the team during the
    // loop. In a team of bots alone, every holds for the empty list, but there is nobody to
    // remove.
    if (players.every((player) => isAway(player, LONGEST_BREAK))) for (const player of players) leave(team, player);
  }
});

// ── For everybody ──

handle(TeamMsg.ownTeam, (player) => {
  // Refuses with noTeam, so the rest can rely on a team.
  const team = requireTeam(player);
  const members = team.members.map((member) => ({
    base_info: infoOf(member),
    state: isPresent(member) ? ONLINE : OFFLINE,
  }));
  const { isOn, power } = team.limit;
  return { members, is_enable: isOn, power, identity: identityOf(player), t_id: team.id, copy_type: team.copyType };
});

/** Leaves out full teams and those whose captain is offline. */
handle(TeamMsg.list, (player) => {
  // A bot captain counts as present, so bot teams with a free place are listed too.
  const open = teamsOf(player.world).filter((team) => !team.isFull && isPresent(team.captain));
  return {
    teams: open.map((team) => ({ base_info: teamInfo(team), is_applyed: Number(team.applicants.has(player)) })),
  };
});

handle(TeamMsg.apply, (player, { t_id }) => {
  requireOpen(player);
  const team = teamById(player.world, t_id);
  // Checks the captain's block list, since it is the captain who answers applications.
  if (hasBlocked(team.captain, player)) refuse(Code.blockedByOther);
  apply(team, player);
});

handle(TeamMsg.create, (player, { instance_id }) => {
  requireOpen(player);
  found(player, instance_id);
});

handle(TeamMsg.answerInvitation, (player, { t_id, is_agree }) =>
  answerInvitation(teamById(player.world, t_id), player, is_agree === AGREES),
);

handle(TeamMsg.leave, (player) => leave(requireTeam(player), player));

// ── For members ──

handle(TeamMsg.invitable, (player) => {
  const { invitations } = requireTeam(player);
  const isFree = (other: Player): boolean => !joinedTeam(other) && mayTeamUp(other);
  // Bots closest to the player in strength, at most 12. They follow the online players in the
  // list, whose number is not limited.
  const strangers = closestTo(player, rivalsOf(player.world).filter(isFree), MOST_STRANGERS);
  const players = [...player.world.online.filter(isFree), ...strangers];
  return { players: players.map((one) => ({ base_info: infoOf(one), is_invited: Number(invitations.has(one)) })) };
});

// Refuses on account of the invited player first and asks for the inviter's own team last. It does
// not ask for the captain, so the team's invitations record who invited whom.
handle(TeamMsg.invite, (player, { ply_id }) => {
  const invited = playerOf(player, ply_id);
  if (!isPresent(invited)) refuse(Code.playerAway);
  if (!mayTeamUp(invited)) refuse(Code.notOpen);
  if (hasBlocked(invited, player)) refuse(Code.blockedByOther);
  invite(requireTeam(player), player, invited);
});

handle(TeamMsg.recruit, (player, { type }) => {
  const { copyType, members, max } = requireTeam(player);
  if (type === TO_GUILD && !guildOf(player)) refuse(Code.noGuild);
  const shouter = shouterOf(player);
  const now = player.game.now();
  // After a call at 10000 ms, one at 14999 is refused and one at 15000 goes through. A first call
  // passes, as lastAt begins at 0.
  if (now - shouter.lastAt < PAUSE_MS) refuse(Code.chatTooFast);
  const target = player.game.tables.cfg_instance.row(copyType)?.instance_name ?? '';
  const call = `【${target}】队伍招募队员（${members.length}/${max}），快来加入！`;
  say(player, call, [], type === TO_GUILD ? Channel.guild : Channel.nation);
  // Set last, so that a call which say refuses does not start the pause.
  shouter.lastAt = now;
});

// ── For the captain ──

const ownTeam = (player: Player) => requireTeam(player).requireCaptain(player);

/**
 * Finds a teammate other than the player himself. Both callers run ownTeam first, and that order
 * matters: for two players without a team, the comparison below would be undefined === undefined
 * and pass.
 */
function memberOf(player: Player, id: number | bigint): Player {
  const member = playerOf(player, id);
  if (member === player) refuse(Code.aboutOneself);
  return joinedTeam(member) === joinedTeam(player) ? member : refuse(Code.playerLeft);
}

handle(TeamMsg.removeMember, (player, { tar_ply_id }) => leave(ownTeam(player), memberOf(player, tar_ply_id)));
handle(TeamMsg.handOver, (player, { tar_ply_id }) => appoint(ownTeam(player), memberOf(player, tar_ply_id)));

handle(TeamMsg.changeCopy, (player, { copy_type }) => {
  const team = ownTeam(player);
  if (!targetsOf(player.world).includes(copy_type)) refuse(Code.badRequest);
  // The copy type decides the team's size, its unlock condition and whether it counts as inside.
  // It must therefore not change while a check for the old copy is running or the team is still in
  // it.
  if (team.check) refuse(Code.tooSoon);
  if (team.isInside) refuse(Code.teamInCopy);
  team.copyType = copy_type;
  pushTo(team.members, TeamMsg.copyChanged, { copy_type });
});

handle(TeamMsg.applicants, (player) => ({ players: [...ownTeam(player).applicants].map(infoOf) }));

handle(TeamMsg.answerApplicant, (player, { is_agree, ply_id }) => {
  const team = ownTeam(player);
  const applicant = playerOf(player, ply_id);
  // The applicant may have accepted an invitation at the same moment.
  if (is_agree === AGREES && joinedTeam(applicant) === team) return;
  // Needed for both answers: only a pending application can be accepted or declined.
  if (!team.applicants.has(applicant)) refuse(Code.noApplication);
  if (is_agree === AGREES) {
    // Presence matters only for accepting; an applicant who has gone can still be declined.
    if (!isPresent(applicant)) refuse(Code.playerAway);
    admit(team, applicant);
    return;
  }
  // Removed before the message is pushed, so a repeated refusal ends in noApplication and the
  // applicant is not told twice.
  team.applicants.delete(applicant);
  applicant.push(TeamMsg.applicationAnswered, { nick_name: player.nickname });
});

// Replaces the whole limit, so the power is stored even when the limit is switched off. Number
// turns the received value into the plain number that the limit holds.
handle(TeamMsg.setPowerLimit, (player, { is_enable, power }) => {
  ownTeam(player).limit = { isOn: is_enable, power: Number(power) };
});
