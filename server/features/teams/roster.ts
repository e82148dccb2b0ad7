/*
 * Changes who is in a team and tells the clients concerned. Membership is recorded twice, in
 * team.members and in placeOf(player).team, and both must change together. Founding and joining
 * end in settle, which clears the player's open applications and invitations and stops a running
 * ready check. Strong applicants, admitted applicants and accepted invitations all go through
 * join.
 */
import { pull } from 'es-toolkit';
import { isRival } from '#server/features/duels/rivals';
import { totalPower } from '#server/features/heroes/attributes';
import { Deed, did } from '#server/game/moments';
import type { Player } from '#server/game/Player';
import { pushTo } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import { TeamMsg } from '#src/proto';
import { infoOf, invitationsOf } from './messages';
import { joinedTeam, placeOf, Team, targetsOf, teamsIn, teamsOf } from './Team';

const [JOINED, LEFT] = [1, 2];

export function found(captain: Player, copyType: number): Team {
  if (!targetsOf(captain.world).includes(copyType)) refuse(Code.badRequest);
  if (joinedTeam(captain)) refuse(Code.inTeam);
  const team = new Team(captain.world, captain, copyType);
  // The team has to be registered before settle, which walks through the world's teams.
  teamsIn(captain.world).set(team.id, team);
  settle(team, captain);
  return team;
}

function demandPlace(team: Team, player: Player): void {
  if (joinedTeam(player)) refuse(Code.inOtherTeam);
  if (team.isFull) refuse(Code.teamFull);
}

export function join(team: Team, player: Player): void {
  demandPlace(team, player);
  // Sent before the push into members, so the newcomer isn't told of his own arrival.
  pushTo(team.members, TeamMsg.membersChanged, { is_enter: JOINED, player_name: player.nickname, role_id: player.id });
  team.members.push(player);
  settle(team, player);
}

/** Joining a team cancels the player's other applications and invitations. */
function settle(team: Team, player: Player): void {
  placeOf(player).team = team;
  for (const { captain, applicants, invitations } of teamsOf(team.world)) {
    if (applicants.delete(player)) captain.push(TeamMsg.applicants, { players: [] });
    invitations.delete(player);
  }
  if (team.check) endCheck(team, Code.teamChanged);
  did(player, Deed.joinTeam);
}

/** Ends the ready check and sends its result to all members. */
export function endCheck(team: Team, result: number): void {
  team.check = undefined;
  team.busyAt = team.world.game.seconds;
  // Counts failures in a row: two failed checks give 2, and a success sets it back to 0.
  team.failedChecks = result === Code.success ? 0 : team.failedChecks + 1;
  pushTo(team.members, TeamMsg.readyCheckEnded, { res: { result } });
}

/** Bots don't stay in a team that its last real player has left. */
export function leave(team: Team, player: Player): void {
  // Sent while the player is still a member, so he receives it too.
  pushTo(team.members, TeamMsg.membersChanged, { is_enter: LEFT, player_name: player.nickname, role_id: player.id });
  pull(team.members, [player]);
  placeOf(player).team = undefined;
  if (!team.hasPlayers) {
    for (const member of team.members) placeOf(member).team = undefined;
    teamsIn(team.world).delete(team.id);
    // The team is deleted first because invitationsOf builds its list from the world's teams. The
    // invited players thus get a list without this team.
    for (const invited of team.invitations.keys()) pushInvitations(invited);
    return;
  }
  if (team.check) endCheck(team, Code.teamChanged);
  // If nobody is online, the first member who isn't a rival takes over, even though he is away.
  // The assertion relies on hasPlayers having held above.
  if (team.captain === player && !replaceCaptain(team)) appoint(team, team.members.find((one) => !isRival(one))!);
}

/** Appoints another player who is online. Returns whether there is one. */
export function replaceCaptain(team: Team): boolean {
  // The first match in member order wins. That could be the present captain, so call this only
  // when he is offline or already removed.
  const successor = team.members.find((member) => member.isOnline);
  if (successor) appoint(team, successor);
  return successor !== undefined;
}

export function appoint(team: Team, captain: Player): void {
  team.captain = captain;
  pushTo(team.members, TeamMsg.captainChanged, { new_cap_name: captain.nickname });
  // The new captain hasn't seen the earlier applications, so he gets the whole list, whereas apply
  // sends only the newest applicant.
  if (team.applicants.size > 0)
    captain.push(TeamMsg.applicants, { players: [...team.applicants].map((one) => infoOf(one)) });
}

/** Strong enough applicants join at once, the others wait for the captain. */
export function apply(team: Team, player: Player): void {
  if (joinedTeam(player)) refuse(Code.inTeam);
  if (team.isFull) refuse(Code.teamFull);
  // Power equal to the limit is enough: with a limit of 500, a player with 500 joins and one with
  // 499 waits.
  if (team.limit.isOn && totalPower(player) >= team.limit.power) {
    admit(team, player);
    return;
  }
  team.applicants.add(player);
  team.captain.push(TeamMsg.applicants, { players: [infoOf(player)] });
}

/** Accepts an applicant. If that is refused, the application stays. */
export function admit(team: Team, player: Player): void {
  demandPlace(team, player);
  // Removed before join, so that settle finds no application here and sends this captain no
  // applicants message.
  team.applicants.delete(player);
  join(team, player);
  player.push(TeamMsg.applicationAnswered, {});
}

/** Invites a player, unless that player is already invited. */
export function invite(team: Team, inviter: Player, player: Player): void {
  demandPlace(team, player);
  // The first inviter stays on record, and the player isn't notified again.
  if (team.invitations.has(player)) return;
  team.invitations.set(player, inviter);
  pushInvitations(player);
}

const pushInvitations = (player: Player): void =>
  player.push(TeamMsg.invitations, { invite_teams: invitationsOf(player) });

export function answerInvitation(team: Team, player: Player, agrees: boolean): void {
  // The captain may have accepted the player's own application at the same moment.
  if (agrees && joinedTeam(player) === team) return;
  const inviter = team.invitations.get(player) ?? refuse(Code.invitationGone);
  // The invitation is used up by either answer, even if join then refuses because the team is
  // full.
  team.invitations.delete(player);
  if (agrees) join(team, player);
  else inviter.push(TeamMsg.invitationRefused, { nick_name: player.nickname });
}
