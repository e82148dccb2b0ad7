/** View models for the team window's pages, built from the server's records. */
import type { Id, Pt_BaseTeam, Pt_BaseTeamPlayer } from '#src/proto';

/** A copy that a team can choose as its target. */
export interface CopyTypeItem {
  /** Row of cfg_instance. */
  readonly id: number;
  readonly name: string;
  readonly shortName: string;
  readonly hasVip: boolean;
}

export interface TeamItem {
  readonly id: Id;
  readonly copyShortName: string;
  readonly captainNick: string;
  readonly captainPower: number;
  readonly memberNum: number;
  readonly max: number;
}
export interface JoinableTeam extends TeamItem {
  isApplyed: boolean;
}
export interface InvitingTeam extends TeamItem {
  readonly inviterPlyId: Id;
}

export interface PlayerItem {
  readonly plyId: Id;
  readonly nickName: string;
  readonly power: number;
  /** Undefined for a class without a portrait. */
  readonly icon: string | undefined;
}
export interface MemberItem extends PlayerItem {
  isOnline: boolean;
  readonly isCaptain: boolean;
}
export interface InvitablePlayer extends PlayerItem {
  isInvited: boolean;
}
/** A member's response to the ready check. */
export interface SureMember extends PlayerItem {
  isSure: boolean;
  readonly isCaptain: boolean;
}

/** An empty slot is shown as an invite button. */
export type MemberSlot = MemberItem | null;

const CAPTAIN = 3;
const FORMS_TEAMS = 1;

export const isCaptain = ({ identity }: { readonly identity: number }): boolean => identity === CAPTAIN;

export const copyTypeItems = (): CopyTypeItem[] =>
  [...m.st.table.cfg_instance.rows.values()]
    .filter(({ form_team }) => form_team === FORMS_TEAMS)
    .map(({ instance_type, instance_name, short_name = '', vip_function }) => ({
      id: instance_type,
      name: instance_name,
      shortName: short_name,
      hasVip: typeof vip_function === 'number',
    }));

export const teamItem = (team: Pt_BaseTeam): TeamItem => ({
  id: team.t_id,
  captainNick: team.captain_name,
  captainPower: team.captain_power,
  memberNum: team.num,
  max: team.max,
  copyShortName: m.st.table.cfg_instance.row(team.copy_type)?.short_name ?? '',
});

export const playerItem = ({ ply_id, nick_name, power, class_id }: Pt_BaseTeamPlayer): PlayerItem => ({
  plyId: ply_id,
  nickName: nick_name,
  power,
  icon: m.st.GetHeroHeadRes(class_id),
});
