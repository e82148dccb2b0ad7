/*
 * Builds the message objects that tell clients about teams, players and invitations. Each call
 * reads the current state, so a result doesn't follow later changes. A player without a team gets
 * 0 for both t_id and identity.
 */
import { totalPower } from '#server/features/heroes/attributes';
import type { Player } from '#server/game/Player';
import type { Pt_BaseTeam, Pt_BaseTeamPlayer, Pt_InviteTeam } from '#src/proto';
import { joinedTeam, type Team, teamsOf } from './Team';

const Identity = { none: 0, member: 1, captain: 3 } as const;

export function identityOf(player: Player): number {
  const team = joinedTeam(player);
  if (!team) return Identity.none;
  return team.captain === player ? Identity.captain : Identity.member;
}

export const infoOf = (player: Player): Pt_BaseTeamPlayer => ({
  ply_id: player.id,
  nick_name: player.nickname,
  class_id: player.headIcon,
  power: totalPower(player),
  t_id: joinedTeam(player)?.id ?? 0,
  identity: identityOf(player),
});

export const teamInfo = (team: Team): Pt_BaseTeam => ({
  t_id: team.id,
  captain_name: team.captain.nickname,
  captain_power: totalPower(team.captain),
  copy_type: team.copyType,
  num: team.members.length,
  max: team.max,
  create_time: team.createdAt,
});

/** Returns the player's pending invitations. */
export const invitationsOf = (player: Player): Pt_InviteTeam[] =>
  teamsOf(player.world).flatMap((team) => {
    // invitations maps the invited player to the inviter, so ply_id names the one who invited. A
    // team that has no entry for the player contributes an empty array, which flatMap drops.
    const inviter = team.invitations.get(player);
    return inviter ? [{ base_info: teamInfo(team), ply_id: inviter.id }] : [];
  });
